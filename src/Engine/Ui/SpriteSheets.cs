using System.Numerics;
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
internal static class SpriteSheets
{
    private const int LargestSide = 2048, LargestPad = 200;

    private static Lazy<Sheet> sheet = new(Read);

    private sealed class Sheet
    {
        public readonly Dictionary<string, Sprite> Sprites = new(StringComparer.OrdinalIgnoreCase);
        public readonly Dictionary<string, XElement> Shared = [];

        /// <summary>A file can't be read: whatever is not found may have been in it.</summary>
        public bool IsBroken;
    }

    public static IReadOnlyCollection<Sprite> All => sheet.Value.Sprites.Values;

    public static Sprite? Find(string name) => sheet.Value.Sprites.GetValueOrDefault(name);
    public static Sprite? Find(ReadOnlySpan<char> name) => sheet.Value.Sprites.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(name, out Sprite? found) ? found : null;

    public static void Forget() => sheet = new Lazy<Sheet>(Read);

    /// <summary>A gradient or clip that all sprites of the sheets may use.</summary>
    public static XElement? Shared(string id) => sheet.Value.Shared.GetValueOrDefault(id);

    /// <summary>What an attribute of its drawing says: "@a" is the sprite's own colour, or else one of the palette.</summary>
    public static string Say(Sprite sprite, string written)
    {
        if (written is ['@', .. var own] && (sprite.Symbol!.Attribute("data-" + own) ?? sprite.Drawn!.Attribute("data-" + own)) is { } dyed)
            written = dyed.Value;
        return written is ['@', .. var name] && TextStyles.TryColor(name, out Color color) ? Hex(color) : written;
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
            made.Shared[def.Attribute("id")?.Value ?? ""] = def;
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
        float[] box = SvgPainter.Numbers(Read("viewBox")) is [_, _, >= 1 and <= LargestSide, >= 1 and <= LargestSide] four ? four : throw new FormatException($"it needs a viewBox of four numbers, with sides of 1 to {LargestSide}");
        string finish = Read("data-finish");
        return new Sprite(id, new Vector2(box[2], box[3]))
        {
            Symbol = symbol,
            Drawn = drawn,
            Pad = SvgPainter.Numbers(Read("data-pad")) is [var pad] ? Math.Clamp(pad, 0, LargestPad) : 0,
            Finish = finish.Length == 0 ? SpriteFinish.None : Enum.TryParse(finish, ignoreCase: true, out SpriteFinish known) && Enum.IsDefined(known) ? known
                : throw new FormatException($"no finish '{finish}'; there are {string.Join(", ", Enum.GetNames<SpriteFinish>())}"),
            Slice = SvgPainter.Numbers(Read("data-slice")) switch { [var all] => new Vector4(all), [var l, var t, var r, var b] => new Vector4(l, t, r, b), _ => null },
        };

        string Read(string attribute) => (symbol.Attribute(attribute) ?? drawn.Attribute(attribute))?.Value ?? "";
    }
}
