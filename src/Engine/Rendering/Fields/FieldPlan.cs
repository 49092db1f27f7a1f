using System.Numerics;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using Windage.Engine.Assets;
using Windage.Engine.Rendering.Fields.Props;

namespace Windage.Engine.Rendering.Fields;

/// <summary>
/// A landscape as its author writes it, in content/fields. Lengths are metres, compass angles are degrees from straight ahead to the
/// right, colours are "#rrggbb" as they shall look and become light when read.
/// </summary>
public sealed class FieldPlan
{
    public string Title { get; init; } = "";

    /// <summary>Another field of the folder: this text says only what is different there, such as the hour or the weather.</summary>
    public string Like { get; init; } = "";

    /// <summary>Another number, another place of the same kind.</summary>
    public int Seed { get; init; } = 1;

    /// <summary>What shots into the ground hit.</summary>
    public string Surface { get; init; } = "grass";
    public LightPlan Light { get; init; } = new();
    public SkyPlan Sky { get; init; } = new();
    public AirPlan Air { get; init; } = new();
    public LandPlan Land { get; init; } = new();
    public PathPlan[] Paths { get; init; } = [];
    public WaterPlan? Water { get; init; }
    public FarPlan Far { get; init; } = new();
    public PropPlan[] Props { get; init; } = [];

    /// <summary>Places for targets, compass angle and distance each. Nothing that grows by chance hides them from the viewer.</summary>
    public float[][] Stands { get; init; } = [];

    private static readonly JsonSerializerOptions Reading = new(JsonSerializerDefaults.Web)
    {
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        Converters = { new LightOfColor(), new NumberInReach() },
    };

    public static FieldPlan Read(string file, string text)
    {
        try
        {
            FieldPlan plan = JsonSerializer.Deserialize<FieldPlan>(text, Reading) ?? throw new ContentException(file, 1, "the field is empty");
            foreach (PropPlan prop in plan.Props)
                if (PropKind.Find(prop.Kind) is null)
                    throw new ContentException(file, LineOf(text, $"\"{prop.Kind}\""), $"no prop kind '{prop.Kind}'; there are {string.Join(", ", PropKind.Names)}");
            if (FieldRules.FirstMistake(plan) is var (where, problem))
                throw new ContentException(file, LineOf(text, $"\"{where}\""), $"{where}: {problem}");
            return plan;
        }
        catch (JsonException e)
        {
            throw new ContentException(file, (int)(e.LineNumber ?? 0) + 1, e.Message.Split(" Path:")[0]);
        }
    }

    /// <summary>The text with all that it takes over from the field it is like.</summary>
    public static string Complete(string file, string text)
    {
        if (!text.Contains("\"like\"", StringComparison.Ordinal) || Read(file, text) is not { Like: { Length: > 0 } like })
            return text;
        string model = Path.Combine(Path.GetDirectoryName(file)!, like + ".json");
        if (!File.Exists(model))
            throw new ContentException(file, LineOf(text, "\"like\""), $"there is no field '{like}'");
        JsonObject all = Parse(ContentFile.ReadText(model));
        if (all.ContainsKey("like"))
            throw new ContentException(file, LineOf(text, "\"like\""), $"'{like}' is itself like another field");
        Merge(all, Parse(text));
        all.Remove("like");
        return all.ToJsonString();

        static JsonObject Parse(string json) => JsonNode.Parse(json, documentOptions: new JsonDocumentOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true })!.AsObject();
    }

    /// <summary>What is a group of values on both sides is mixed, all else replaced.</summary>
    private static void Merge(JsonObject into, JsonObject other)
    {
        foreach (var (name, value) in other)
            if (value is JsonObject group && into[name] is JsonObject known)
                Merge(known, group);
            else
                into[name] = value?.DeepClone();
    }

    private static int LineOf(string text, string part) => text.AsSpan(0, Math.Max(text.IndexOf(part, StringComparison.Ordinal), 0)).Count('\n') + 1;

    /// <summary>Lengths, angles and shares all do with numbers of this size.</summary>
    private sealed class NumberInReach : JsonConverter<float>
    {
        private const float Largest = 20_000;

        public override float Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            reader.GetSingle() is >= -Largest and <= Largest and var number ? number : throw new JsonException($"a number lies beyond {Largest}");

        public override void Write(Utf8JsonWriter writer, float value, JsonSerializerOptions options) => throw new NotSupportedException();
    }

    private sealed class LightOfColor : JsonConverter<Vector3>
    {
        public override Vector3 Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            Scene.Color.TryParse(reader.GetString(), out Scene.Color color) ? Paint.Light(color) : throw new JsonException($"'{reader.GetString()}' is no colour");

        public override void Write(Utf8JsonWriter writer, Vector3 value, JsonSerializerOptions options) => throw new NotSupportedException();
    }
}

public sealed record LightPlan
{
    /// <summary>Where the sun or moon stands.</summary>
    public float Azimuth { get; init; } = 20;
    public float Height { get; init; } = 25;
    public Vector3 Sun { get; init; } = Vector3.One;
    public float Power { get; init; } = 2;
    public Vector3 Sky { get; init; } = new(0.4f, 0.5f, 0.8f);
    public float SkyPower { get; init; } = 0.8f;
    public Vector3 Bounce { get; init; } = new(0.2f);
    public float Exposure { get; init; } = 0.9f;

    /// <summary>How dark it is under the tree that the viewer stands below.</summary>
    public float Shade { get; init; } = 0.8f;

    /// <summary>Strength of the glare that the sun lays over the picture.</summary>
    public float Veil { get; init; } = 0.8f;

    /// <summary>How much of the sun lies along the outlines of people and animals.</summary>
    public float Rim { get; init; }

    /// <summary>How far passing clouds darken the land.</summary>
    public float CloudShade { get; init; } = 0.5f;
}

public sealed record SkyPlan
{
    public Vector3 Zenith { get; init; } = new(0.1f, 0.3f, 0.6f);
    public Vector3 Middle { get; init; } = new(0.3f, 0.5f, 0.8f);
    public Vector3 Horizon { get; init; } = new(0.8f);
    public Vector3 Glow { get; init; } = new(0.6f, 0.4f, 0.2f);
    public float Clouds { get; init; } = 0.5f;
    public Vector3 CloudLit { get; init; } = Vector3.One;
    public Vector3 CloudDark { get; init; } = new(0.5f, 0.55f, 0.65f);
    public float Stars { get; init; }

    /// <summary>Other clouds over the same land.</summary>
    public int Seed { get; init; }
}

public sealed record AirPlan
{
    public Vector3 Fog { get; init; } = new(0.5f, 0.6f, 0.7f);
    public Vector3 TowardsSun { get; init; } = Vector3.One;

    /// <summary>Where the fog has half its strength.</summary>
    public float Half { get; init; } = 700;
    public float Most { get; init; } = 0.85f;
    public float Mist { get; init; }
    public float MistTop { get; init; }
    public float Wind { get; init; } = 1;

    /// <summary>Strength of the sunbeams that fall between trees.</summary>
    public float Shafts { get; init; }

    /// <summary>One sees animals breathe.</summary>
    public bool Cold { get; init; }
}

public sealed record LandPlan
{
    /// <summary>Height over distance from the viewer: the bowl that shows targets above each other.</summary>
    public float[][] Profile { get; init; } = [[0, 0], [6, -0.5f], [20, -3.5f], [45, -5], [70, -3], [100, 0.5f], [150, 5], [245, 11]];
    public float Roll { get; init; } = 1;
    public float RollSize { get; init; } = 45;

    /// <summary>Hills and hollows: x, z, radius, height each.</summary>
    public float[][] Hills { get; init; } = [];

    /// <summary>Where the forest begins, and how much that wavers.</summary>
    public float Edge { get; init; } = 95;
    public float EdgeRough { get; init; } = 25;

    /// <summary>Degrees left and right of straight ahead that near trees leave free.</summary>
    public float Lane { get; init; } = 15;

    /// <summary>How much the strokes of close ground stand out.</summary>
    public float Grain { get; init; } = 0.9f;
    public Vector3 Main { get; init; } = new(0.2f, 0.3f, 0.06f);
    public Vector3 Light { get; init; } = new(0.3f, 0.4f, 0.08f);
    public Vector3 Dry { get; init; } = new(0.45f, 0.42f, 0.12f);
    public Vector3 ForestFloor { get; init; } = new(0.07f, 0.1f, 0.03f);

    /// <summary>Bare rock on steep ground.</summary>
    public Vector3 Rock { get; init; } = new(0.25f);
}

public sealed record PathPlan
{
    /// <summary>x and z each; the way bends smoothly through them.</summary>
    public float[][] Points { get; init; } = [];
    public float Width { get; init; } = 1.5f;
    public Vector3 Color { get; init; } = new(0.4f, 0.3f, 0.2f);
}

public sealed record WaterPlan
{
    public float Level { get; init; }
    public Vector3 Color { get; init; } = new(0.03f, 0.06f, 0.05f);
    public float Waves { get; init; } = 1;

    /// <summary>Deeper than this nobody wades.</summary>
    public float Wade { get; init; } = 0.45f;
}

/// <summary>What is painted into the distance.</summary>
public sealed record FarPlan
{
    public float Mountains { get; init; } = 1000;

    /// <summary>Other mountains behind the same land.</summary>
    public int Seed { get; init; }

    /// <summary>A gap in the mountains that lets the eye out.</summary>
    public float GapAzimuth { get; init; }
    public float GapWidth { get; init; } = 12;
    public float SnowLine { get; init; } = 900;

    /// <summary>Open water to the horizon: middle and half width of it in degrees. Needs a field with water.</summary>
    public float[]? Sea { get; init; }

    /// <summary>Flat tops and steps, as table mountains have.</summary>
    public float Terraces { get; init; }
    public Vector3 Rock { get; init; } = new(0.25f);
    public Vector3 Slope { get; init; } = new(0.2f, 0.3f, 0.08f);
    public Vector3 Snow { get; init; } = new(0.9f);
    public float Forest { get; init; } = 0.6f;
    public bool RoundTrees { get; init; }
    public Vector3 TreeDark { get; init; } = new(0.03f, 0.08f, 0.03f);
    public Vector3 TreeLight { get; init; } = new(0.09f, 0.18f, 0.05f);
}

/// <summary>One line of things that stand on the land: a number of them by chance, or one at a place.</summary>
public sealed record PropPlan
{
    public string Kind { get; init; } = "";
    public int Count { get; init; }

    /// <summary>Compass angle, distance and turn of a single one.</summary>
    public float[]? At { get; init; }
    public float[] Range { get; init; } = [10, 100];

    /// <summary>From and to which compass angle; none means all around, most of them before the viewer.</summary>
    public float[]? Azimuth { get; init; }
    public float[] Scale { get; init; } = [0.8f, 1.2f];

    /// <summary>0 spreads them evenly, 1 gathers them in few places.</summary>
    public float Clump { get; init; }
    public bool BehindEdge { get; init; }

    // Two colours, meaning what the kind makes of them: dark and light leaves, walls and roof.
    public Vector3 A { get; init; } = new(0.3f);
    public Vector3 B { get; init; } = new(0.5f);
    public float Snow { get; init; }
}
