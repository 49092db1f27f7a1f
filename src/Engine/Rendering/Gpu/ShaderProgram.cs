using System.Numerics;
using System.Text;
using Raylib_cs;
using Windage.Engine.Assets;
using Windage.Engine.Scene;

namespace Windage.Engine.Rendering.Gpu;

/// <summary>
/// A shader on the graphics card: one file "shaders/NAME.glsl" for both stages, told apart by VERTEX. Textures are called texture0 to texture3.
/// Whoever includes "light.glsl" gets the picture's matrix, sun and air from <see cref="Use"/>.
/// </summary>
internal sealed unsafe class ShaderProgram
{
    public const int ShadowSlot = 4;

    /// <summary>Levels in a row that can do without a program before it goes.</summary>
    private const int Patience = 2;
    private const int Vec4 = (int)ShaderUniformDataType.Vec4;
    private static readonly Dictionary<(string, string), ShaderProgram> Known = [];
    private static ShaderProgram? current;
    private static int generation, level;

    private readonly string name, keywords;
    private readonly Dictionary<string, int> locations = [];
    private readonly List<(int At, Vector4 Value, bool IsOld)> values = [];
    private ShaderProgram? thermal;
    private bool isThermal, staysLoaded;
    private uint id;
    private int madeFor, seenSerial, seenLevel, projectAt, airAt;

    private ShaderProgram(string name, string keywords) => (this.name, this.keywords) = (name, keywords);

    /// <param name="keywords">Separated by spaces; the file sees each as a #define.</param>
    public static ShaderProgram Get(string name, string keywords = "")
    {
        if (!Known.TryGetValue((name, keywords), out ShaderProgram? program))
            Known.Add((name, keywords), program = new ShaderProgram(name, keywords));
        if (program.madeFor != generation)
            program.Load();
        return program;
    }

    /// <summary>What is used meanwhile will be wanted again in the middle of any hunt, and stays.</summary>
    public static bool IsRehearsal { get; set; }

    /// <summary>Counts the programs of thermal sights that went: a level that offers such a sight rehearses it anew.</summary>
    public static int ThermalsGone { get; private set; }

    /// <summary>Changed files are read again at the next use.</summary>
    public static void Reload()
    {
        generation++;
        current = null;
    }

    /// <summary>
    /// A level is complete. A driver that draws on the processor holds a megabyte for each program, so what earlier fields alone have shown goes;
    /// read from the driver's own store it is back within a thousandth of a second.
    /// </summary>
    public static void DropOld()
    {
        foreach (ShaderProgram program in Known.Values)
        {
            program.DropIfOld();
            program.thermal?.DropIfOld();
        }
        level++;
    }

    /// <summary>Raylib or a new picture may have bound another program since.</summary>
    public static void Forget() => current = null;

    /// <summary>Makes it the one that draws, with the values of this picture. Gives what is in use: through a thermal sight that is a twin of it.</summary>
    public ShaderProgram Use(View view)
    {
        if (view.Thermal && !isThermal)
            return (thermal ??= new ShaderProgram(name, $"{keywords} THERMAL") { isThermal = true }).Use(view);
        if (madeFor != generation)
            Load();
        if (current != this)
        {
            Rlgl.EnableShader(id);
            current = this;
        }
        if (seenSerial == view.Serial)
            return this;
        (seenSerial, seenLevel) = (view.Serial, level);
        staysLoaded |= IsRehearsal;
        if (projectAt >= 0)
            Rlgl.SetUniformMatrix(projectAt, Matrix4x4.Transpose(view.Project));
        if (airAt >= 0)
            SetAir(view);
        return this;
    }

    /// <summary>−1 when the shader has no such value; setting that does nothing.</summary>
    public int Locate(string uniform)
    {
        if (!locations.TryGetValue(uniform, out int at))
            locations.Add(uniform, at = Find(uniform));
        return at;
    }

    /// <summary>A material's values come between the two; what only an earlier material had set goes back to zero.</summary>
    public void BeginValues()
    {
        for (int i = 0; i < values.Count; i++)
            values[i] = values[i] with { IsOld = true };
    }

    public void SetValue(string name, Vector4 value)
    {
        int at = Locate(name);
        if (at < 0)
            return;
        for (int i = 0; i < values.Count; i++)
        {
            if (values[i].At != at)
                continue;
            if (values[i].Value != value)
                Set(at, value);
            values[i] = (at, value, false);
            return;
        }
        Set(at, value);
        values.Add((at, value, false));
    }

    public void EndValues()
    {
        for (int i = 0; i < values.Count; i++)
        {
            if (!values[i].IsOld)
                continue;
            if (values[i].Value != default)
                Set(values[i].At, default(Vector4));
            values[i] = (values[i].At, default, false);
        }
    }

    /// <summary>Textures with names of their own take the slots in turn; texture0 to texture3 have theirs for good.</summary>
    public void SetTexture(string name, int slot, uint texture)
    {
        if (name is ['t', 'e', 'x', 't', 'u', 'r', 'e', >= '0' and <= '3' and var digit])
            slot = digit - '0';
        else if (Locate(name) is >= 0 and var at)
            Rlgl.SetUniform(at, &slot, (int)ShaderUniformDataType.Int, 1);
        SetTexture(slot, texture);
    }

    public static void Set(int at, float value) => Rlgl.SetUniform(at, &value, (int)ShaderUniformDataType.Float, 1);
    public static void Set(int at, Vector4 value) => Rlgl.SetUniform(at, &value, Vec4, 1);
    public static void Set(int at, ReadOnlySpan<Vector4> values)
    {
        fixed (Vector4* first = values)
            Rlgl.SetUniform(at, first, Vec4, values.Length);
    }

    /// <summary>A matrix as three rows of four, all that a pose needs; the shader multiplies with "put".</summary>
    public static void SetPose(int at, in Matrix4x4 m)
    {
        Vector4* rows = stackalloc Vector4[3];
        WriteRows(m, rows);
        Rlgl.SetUniform(at, rows, Vec4, 3);
    }

    public static void WriteRows(in Matrix4x4 m, Vector4* rows)
    {
        rows[0] = new Vector4(m.M11, m.M21, m.M31, m.M41);
        rows[1] = new Vector4(m.M12, m.M22, m.M32, m.M42);
        rows[2] = new Vector4(m.M13, m.M23, m.M33, m.M43);
    }

    public static void SetTexture(int slot, uint texture)
    {
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(texture);
    }

    private static void SetAirRows(Vector4* air, Daylight light, View view)
    {
        air[0] = new Vector4(view.Eye, Time.Now);
        air[1] = new Vector4(light.Sun, light.Wind);
        air[2] = new Vector4(light.SunColor, light.Exposure);
        bool isHeld = view.Camera is { Clear: ClearMode.DepthOnly, Showroom: null };
        air[3] = new Vector4(isHeld ? light.SkyColor + light.OnHeld : light.SkyColor, 0);
        air[4] = new Vector4(light.Bounce, view.Camera?.ClearTo ?? 0);
        air[5] = new Vector4(light.Fog, light.CloudShade);
        air[6] = new Vector4(light.FogSun, light.Rim);
        air[7] = new Vector4(light.FogHalf, light.FogMost, light.Mist, light.MistTop);
        air[8] = view.Shadows?.U ?? default;
        air[9] = view.Shadows?.V ?? default;
    }

    private void SetAir(View view)
    {
        Vector4* air = stackalloc Vector4[10];
        SetAirRows(air, view.Camera?.Showroom ?? Daylight.Current, view);
        Rlgl.SetUniform(airAt, air, Vec4, 10);
    }

    private int Find(string uniform)
    {
        fixed (byte* text = Encoding.ASCII.GetBytes(uniform + '\0'))
            return Rlgl.GetLocationUniform(id, (sbyte*)text);
    }

    private void DropIfOld()
    {
        if (staysLoaded || madeFor != generation || level - seenLevel <= Patience || id == Rlgl.GetShaderIdDefault())
            return;
        Rlgl.UnloadShaderProgram(id);
        madeFor = -1;
        ThermalsGone += isThermal ? 1 : 0;
    }

    private void Load()
    {
        (madeFor, seenSerial, seenLevel) = (generation, 0, level);
        locations.Clear();
        values.Clear();
        try
        {
            string source = Read($"{name}.glsl", []);
            fixed (byte* vertex = Encoding.UTF8.GetBytes(Stage("VERTEX", "out", source)))
            fixed (byte* fragment = Encoding.UTF8.GetBytes(Stage("FRAGMENT", "in", source)))
                id = Translate((sbyte*)vertex, (sbyte*)fragment);
        }
        catch (IOException e)
        {
            Log.Error(e.Message);
            id = Rlgl.GetShaderIdDefault();
        }
        if (id == Rlgl.GetShaderIdDefault())
            Log.Error($"shader '{name}' {keywords} can't be used; see the lines above");
        (projectAt, airAt) = (Locate("project"), Locate("air"));
        Rlgl.EnableShader(id);
        current = this;
        for (int slot = 0; slot <= ShadowSlot; slot++)
            if (Locate(slot == ShadowSlot ? "shadows" : "texture" + slot) is >= 0 and var at)
                Rlgl.SetUniform(at, &slot, (int)ShaderUniformDataType.Int, 1);
    }

    /// <summary>
    /// A driver that draws on the processor keeps each program in some thirty blocks, most of them half empty. Where memory was used before, the
    /// empty halves count as well, and a translation uses a lot: so what it made is read once more from the driver's store, into memory given back.
    /// </summary>
    private static uint Translate(sbyte* vertex, sbyte* fragment)
    {
        uint made = Rlgl.LoadShaderCode(vertex, fragment);
        if (!GraphicsCard.IsSoftware || made == Rlgl.GetShaderIdDefault())
            return made;
        Rlgl.UnloadShaderProgram(made);
        SpareMemory.GiveBack();
        return Rlgl.LoadShaderCode(vertex, fragment);
    }

    private string Stage(string stage, string varying, string source)
    {
        StringBuilder text = new($"#version 330\n#define {stage}\n#define VARYING {varying}\n");
        foreach (string keyword in keywords.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            text.Append("#define ").Append(keyword).Append('\n');
        return text.Append("#line 1\n").Append(source).Append('\0').ToString();
    }

    private static string Read(string name, HashSet<string> included)
    {
        string file = Resources.Content.Find(Resources.Content.Resolve($"shaders/{name}")) ?? throw new FileNotFoundException($"no file 'shaders/{name}'");
        StringBuilder text = new();
        int line = 0;
        foreach (string read in ContentFile.ReadLines(file))
        {
            line++;
            if (!read.StartsWith("#include", StringComparison.Ordinal))
                text.Append(read).Append('\n');
            else if (read.Split('"') is [_, var other, _] && included.Add(other))
                text.Append("#line 1\n").Append(Read(other, included)).Append($"#line {line + 1}\n");
        }
        return text.ToString();
    }
}
