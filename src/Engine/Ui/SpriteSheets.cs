using System.Numerics;
using System.Text;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using Windage.Engine.Assets;
using Windage.Engine.Scene;
using Windage.Engine.Text;

namespace Windage.Engine.Ui;

/// <summary>
/// The symbols of all SVG files in "sprites". A symbol may be drawn like another one in other colours: <c>data-like="btn" data-a="#A84508"</c>
/// puts the colour in place of "@a". Names of the palette, as "@ink", work everywhere.
/// </summary>
internal static partial class SpriteSheets
{
    private const int LargestSide = 2048, LargestPad = 200;

    private static Lazy<Sheet> sheet = new(Read);

    private sealed class Sheet
    {
        public readonly Dictionary<string, Sprite> Sprites = new(StringComparer.OrdinalIgnoreCase);
        public readonly Dictionary<string, string> Shared = [];

        /// <summary>A file can't be read: whatever is not found may have been in it.</summary>
        public bool IsBroken;
    }

    public static IReadOnlyCollection<Sprite> All => sheet.Value.Sprites.Values;

    public static Sprite? Find(string name) => sheet.Value.Sprites.GetValueOrDefault(name);
    public static Sprite? Find(ReadOnlySpan<char> name) => sheet.Value.Sprites.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(name, out Sprite? found) ? found : null;

    public static void Forget() => sheet = new Lazy<Sheet>(Read);

    /// <summary>A whole drawing of this sprite alone, with the gradients it uses.</summary>
    public static XElement Draw(Sprite sprite)
    {
        string drawing = BodyOf(sprite);
        HashSet<string> used = [];
        Queue<string> waiting = new([drawing]);
        StringBuilder defs = new();
        while (waiting.TryDequeue(out string? body))
            foreach (Match reference in Reference().Matches(body))
                if (sheet.Value.Shared.TryGetValue(reference.Groups[1].Value, out string? def) && used.Add(reference.Groups[1].Value))
                {
                    waiting.Enqueue(def);
                    defs.Append(def);
                }
        return XElement.Parse(PaletteName().Replace($"<svg><defs>{defs}</defs>{drawing}</svg>", static m => TextStyles.TryColor(m.Groups[1].Value, out Color color) ? Hex(color) : m.Value));
    }

    /// <summary>The symbol's shapes, its own colours put in. Worked out late: most starts find the finished picture on disk.</summary>
    private static string BodyOf(Sprite sprite)
    {
        string body = string.Concat(sprite.Drawn!.Nodes().Select(n => n.ToString(SaveOptions.DisableFormatting)));
        return PaletteName().Replace(body, m => (sprite.Symbol!.Attribute("data-" + m.Groups[1].Value) ?? sprite.Drawn.Attribute("data-" + m.Groups[1].Value))?.Value ?? m.Value);
    }

    private static string Hex(Color color)
    {
        uint b = color.ToBytes();
        return $"#{b & 255:X2}{b >> 8 & 255:X2}{b >> 16 & 255:X2}";
    }

    private static Sheet Read()
    {
        Sheet made = new();
        foreach (string name in Resources.Content.FilesIn("sprites", ".svg"))
        {
            string file = Resources.Content.Find(name)!;
            try
            {
                ReadFile(XmlFile.Read(file), file, made);
            }
            catch (ContentException mistake)
            {
                Log.Error(mistake.Message);
                made.IsBroken = true;
            }
        }
        return made;
    }

    private static void ReadFile(XElement root, string file, Sheet made)
    {
        foreach (XElement element in root.DescendantsAndSelf())
            element.Name = element.Name.LocalName;
        root.Attributes().Where(a => a.IsNamespaceDeclaration).Remove();
        foreach (XElement def in root.Elements("defs").Elements())
            made.Shared[def.Attribute("id")?.Value ?? ""] = def.ToString(SaveOptions.DisableFormatting);
        Dictionary<string, XElement> symbols = [];
        foreach (XElement symbol in root.Elements("symbol"))
            symbols[symbol.Attribute("id")?.Value ?? ""] = symbol;
        foreach (var (id, symbol) in symbols)
        {
            try
            {
                if (!made.Sprites.TryAdd(id, ReadSymbol(id, symbol, symbols)))
                    throw new FormatException($"a sprite '{id}' exists already");
            }
            catch (Exception e) when (e is FormatException or KeyNotFoundException or ArgumentException)
            {
                Log.Error($"{file}({((IXmlLineInfo)symbol).LineNumber}): symbol '{id}': {e.Message}");
                made.Sprites.TryAdd(id, StandIn(id));
            }
        }
    }

    /// <summary>Stands in for what was in a file that can't be read.</summary>
    public static Sprite? Lost(string name) => sheet.Value.IsBroken ? StandIn(name) : null;

    /// <summary>A loud square, in place of a drawing that can't be read.</summary>
    public static Sprite StandIn(string id)
    {
        XElement square = XElement.Parse("<symbol><rect width='64' height='64' fill='#FF00CC'/></symbol>");
        return new Sprite(id, new Vector2(64)) { Symbol = square, Drawn = square };
    }

    private static Sprite ReadSymbol(string id, XElement symbol, Dictionary<string, XElement> symbols)
    {
        XElement drawn = symbol.Attribute("data-like") is { } like ? symbols.GetValueOrDefault(like.Value) ?? throw new FormatException($"no symbol '{like.Value}' to be like") : symbol;
        float[] box = Numbers(Read("viewBox")) is [_, _, >= 1 and <= LargestSide, >= 1 and <= LargestSide] four ? four : throw new FormatException($"it needs a viewBox of four numbers, with sides of 1 to {LargestSide}");
        string finish = Read("data-finish");
        return new Sprite(id, new Vector2(box[2], box[3]))
        {
            Symbol = symbol,
            Drawn = drawn,
            Pad = Numbers(Read("data-pad")) is [var pad] ? Math.Clamp(pad, 0, LargestPad) : 0,
            Finish = finish.Length == 0 ? SpriteFinish.None : Enum.TryParse(finish, ignoreCase: true, out SpriteFinish known) && Enum.IsDefined(known) ? known
                : throw new FormatException($"no finish '{finish}'; there are {string.Join(", ", Enum.GetNames<SpriteFinish>())}"),
            Slice = Numbers(Read("data-slice")) switch { [var all] => new Vector4(all), [var l, var t, var r, var b] => new Vector4(l, t, r, b), _ => null },
        };

        string Read(string attribute) => (symbol.Attribute(attribute) ?? drawn.Attribute(attribute))?.Value ?? "";
    }

    private static float[] Numbers(string text) => [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static w => Values.Number(w, out float value) ? value : throw new FormatException($"'{w}' is no number"))];

    [GeneratedRegex(@"#([\w-]+)[\)""]")]
    private static partial Regex Reference();

    [GeneratedRegex(@"@([a-z][a-z0-9]*)")]
    private static partial Regex PaletteName();
}
