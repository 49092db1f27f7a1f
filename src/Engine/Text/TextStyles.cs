/*
 * Turns the style sheet into lookups by name. The first lookup reads the whole file into one
 * sheet, which serves the later ones until the file changes; then the next lookup reads it anew.
 * Elements are read from top to bottom and can name only what has been read already, so colours
 * and faces must stand above the styles that use them, and a style above those made like it. A
 * mistake costs its own element and marks the sheet as broken, which changes what the lookups give
 * for unknown names.
 */
using System.Numerics;
using System.Xml;
using System.Xml.Linq;
using Windage.Engine.Assets;
using Windage.Engine.Scene;

namespace Windage.Engine.Text;

/// <summary>The colours, faces and text styles of texts/styles.xml.</summary>
public static class TextStyles
{
    private const string File = "texts/styles.xml";
    /// <summary>
    /// Lazy keeps an exception too: if the file is missing, each lookup throws until a change puts
    /// a new Lazy here.
    /// </summary>
    private static Lazy<Sheet> sheet = new(Read);

    /// <summary>
    /// Only the Lazy is swapped here. Styles handed out before keep their old values, so whoever
    /// wants the new ones must look them up again.
    /// </summary>
    static TextStyles() => Resources.FileChanged += static file =>
    {
        if (file.Equals(File, StringComparison.OrdinalIgnoreCase))
            sheet = new Lazy<Sheet>(Read);
    };

    private sealed class Sheet
    {
        /// <summary>
        /// Colour names ignore case, while names of faces and styles must match exactly. The file
        /// may set these three anew.
        /// </summary>
        public readonly Dictionary<string, Color> Colors = new(StringComparer.OrdinalIgnoreCase) { ["white"] = Color.White, ["black"] = Color.Black, ["none"] = Color.Clear };
        public readonly Dictionary<string, FontFace> Faces = [];
        public readonly Dictionary<string, TextStyle> Styles = [];

        /// <summary>What is not found may have been lost by a mistake in the file: then a plain style and a loud colour stand in.</summary>
        public bool IsBroken;
        public TextStyle Plain => field ??= new TextStyle("plain", new FontFace("Roboto-ExtraBold"));
    }

    /// <summary>None for an unknown name.</summary>
    public static TextStyle? Find(string name) =>
        sheet.Value.Styles.GetValueOrDefault(name) ?? (sheet.Value.IsBroken ? sheet.Value.Plain : null);

    /// <summary>For a colour inside a text, without making a string of its name.</summary>
    internal static bool TryColor(ReadOnlySpan<char> name, out Color color)
    {
        if (sheet.Value.Colors.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(name, out color))
            return true;
        // Set even when the answer is false, so callers must heed the answer. No name in the file
        // can begin with '#', so a mistake there can't have lost one.
        color = new Color(1, 0, 0.8f);
        return sheet.Value.IsBroken && !name.StartsWith('#');
    }

    private static Sheet Read()
    {
        Sheet made = new();
        string file = Resources.Content.Find(File) ?? throw new FileNotFoundException($"content/{File} is missing: the interface has no letters without it");
        XElement root;
        try
        {
            root = XmlFile.Read(file);
        }
        catch (ContentException mistake)
        {
            // Nothing could be read: the sheet holds just the built-in colours, and every style
            // asked for comes out plain.
            Complain(mistake);
            return made;
        }
        foreach (XElement element in root.Elements())
        {
            // One try for each element, so that the rest is still read. A style that fails is not
            // stored, and those like it then fail as well.
            try
            {
                // Each attribute is a colour, and may name one set before it: red="#ff0000"
                // alarm="red". Elements with other names than these two count as styles.
                if (element.Name == "colors")
                    foreach (XAttribute color in element.Attributes())
                        made.Colors[color.Name.LocalName] = ReadColor(color.Value, made);
                else if (element.Name == "face")
                    made.Faces[Word(element, "name")] = new FontFace(Word(element, "font"), Number(element, "wide", 1), Number(element, "fat", 0));
                else
                    made.Styles[Word(element, "name")] = ReadStyle(element, made);
            }
            catch (Exception e) when (e is FormatException or KeyNotFoundException or ArgumentException)
            {
                Complain(new ContentException(file, ((IXmlLineInfo)element).LineNumber, e.Message));
            }
        }
        return made;

        void Complain(ContentException mistake)
        {
            made.IsBroken = true;
            Resources.Complain(mistake);
        }
    }

    private static TextStyle ReadStyle(XElement element, Sheet made)
    {
        // The style to start from: a copy of another, or the defaults with a face, which must then
        // be given.
        TextStyle like = element.Attribute("like") is { } other ? Named(made.Styles, "style", other.Value) : new TextStyle("", Named(made.Faces, "face", Word(element, "face")));
        // color="white black" runs from white at the top to black at the foot; a single word gives
        // both. outline="0.1" alone keeps the colour of the style it is like.
        string[] colors = Words(element, "color"), outline = Words(element, "outline"), shadow = Words(element, "shadow");
        return like with
        {
            Name = Word(element, "name"),
            Face = element.Attribute("face") is { } face ? Named(made.Faces, "face", face.Value) : like.Face,
            Size = Number(element, "size", like.Size),
            Line = Number(element, "line", like.Line),
            Track = Number(element, "track", like.Track),
            Capitals = Number(element, "capitals", like.Capitals ? 1 : 0) > 0,
            Top = colors.Length > 0 ? ReadColor(colors[0], made) : like.Top,
            Foot = colors.Length > 0 ? ReadColor(colors[^1], made) : like.Foot,
            Outline = outline.Length > 0 ? Number(outline[0]) : like.Outline,
            OutlineColor = outline.Length > 1 ? ReadColor(outline[1], made) : like.OutlineColor,
            Shadow = shadow.Length > 0 && shadow[0].Split(',') is [var x, var y] ? new Vector2(Number(x), Number(y)) : like.Shadow,
            ShadowColor = shadow.Length > 1 ? ReadColor(shadow[1], made) : like.ShadowColor,
        };
    }

    private static T Named<T>(Dictionary<string, T> all, string kind, string name) => all.TryGetValue(name, out T? found) ? found : throw new FormatException($"no {kind} '{name}'");

    /// <summary>
    /// The sheet's names go first, then the text is read as a colour itself.
    /// </summary>
    private static Color ReadColor(string text, Sheet made) =>
        made.Colors.TryGetValue(text, out Color known) || Color.TryParse(text, out known) ? known : throw new FormatException($"no colour '{text}'");

    private static string Word(XElement element, string attribute) => element.Attribute(attribute)?.Value ?? throw new FormatException($"<{element.Name}> has no '{attribute}'");
    private static string[] Words(XElement element, string attribute) => element.Attribute(attribute)?.Value.Split(' ') ?? [];
    private static float Number(string text) => Values.Number(text, out float value) ? value : throw new FormatException($"'{text}' is no number");
    /// <summary>
    /// Only a missing attribute gives the fallback; one that can't be read throws, and its element
    /// is dropped.
    /// </summary>
    private static float Number(XElement element, string attribute, float otherwise) => element.Attribute(attribute) is { } a ? Number(a.Value) : otherwise;
}
