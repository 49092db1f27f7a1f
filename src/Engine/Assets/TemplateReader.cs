using System.Collections.Concurrent;
using System.Globalization;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Windage.Engine.Assets;

/// <summary>
/// Reads template files. Capitalised elements are parts: pieces of tree written once, with parameters. A part's own attributes are
/// its parameters with their defaults; what else the user writes lands on the part's root, and its children go where the slot is.
/// <c>if=""</c> leaves an element out, <c>times="3"</c> repeats it.
/// </summary>
public static partial class TemplateReader
{
    /// <summary>The largest panel has some 250. What grows beyond this holds itself, or a number in it is wrong.</summary>
    private const int MostElements = 10_000;

    private static readonly ConcurrentDictionary<string, XElement> Parts = new();
    private static readonly Lock Gate = new();
    private static volatile bool partsRead;

    public static Template Read(string path, string file)
    {
        XElement root = XmlFile.Read(file);
        Dictionary<string, XElement> own = root.Elements("part").ToDictionary(p => (string?)p.Attribute("name") ?? "");
        root.Elements("part").Remove();
        TemplateNode node = new Growth(own, file).Convert(root, 1, 0) ?? throw new ContentException(file, 1, "the root element is switched off by 'if'");
        if (node.Name.Length == 0)
            node.Attributes.Add(new TemplateAttribute("n", System.IO.Path.GetFileNameWithoutExtension(file)));
        return new Template(path, node);
    }

    /// <summary>Shared parts lie in templates/parts and are read together, on first use.</summary>
    private static XElement? SharedPart(string name)
    {
        if (!partsRead)
        {
            lock (Gate)
            {
                if (!partsRead)
                {
                    foreach (string file in Resources.Content.FilesIn("templates/parts", ".xml"))
                    {
                        try
                        {
                            foreach (XElement part in XmlFile.Read(Resources.Content.Find(file)!).Elements("part"))
                                Parts[(string?)part.Attribute("name") ?? ""] = part;
                        }
                        catch (ContentException mistake)
                        {
                            Resources.Complain(mistake);
                        }
                    }
                    partsRead = true;
                }
            }
        }
        return Parts.GetValueOrDefault(name);
    }

    /// <summary>Reads shared parts again at the next use, after one was edited.</summary>
    public static void ForgetParts()
    {
        partsRead = false;
        Parts.Clear();
    }

    // What a part brought in has no line of its own: a mistake there is shown where the part is used.
    private static int LineOf(XObject at, int otherwise) => ((IXmlLineInfo)at).LineNumber is > 0 and var line ? line : otherwise;

    /// <summary>One template as its parts are put in.</summary>
    private sealed class Growth(Dictionary<string, XElement> own, string file)
    {
        private int elements;

        public TemplateNode? Convert(XElement element, int parentLine, int depth)
        {
            int line = LineOf(element, parentLine);
            for (int steps = 0; char.IsUpper(element.Name.LocalName[0]); steps++)
            {
                string name = element.Name.LocalName;
                XElement part = own.GetValueOrDefault(name) ?? SharedPart(name) ?? throw new ContentException(file, line, $"no part '{name}'");
                if (steps + depth > XmlFile.MostDepth)
                    throw new ContentException(file, line, $"part '{name}' uses itself");
                element = Expand(element, part, file, line);
            }
            if (++elements > MostElements || depth > XmlFile.MostDepth)
                throw new ContentException(file, line, $"the template grows without end at <{element.Name.LocalName}>: a part that holds itself, or too many 'times'");
            if (element.Attribute("if") is { Value: "" or "0" } || element.Name == "slot")
                return null;
            TemplateNode node = new(element.Name.LocalName, file, line) { Text = element.HasElements ? "" : element.Value.Trim() };
            foreach (XAttribute attribute in element.Attributes())
                if (attribute.Name != "if" && attribute.Name != "times")
                    node.Attributes.Add(new TemplateAttribute(attribute.Name.LocalName, attribute.Value));
            foreach (XElement child in element.Elements())
                for (int i = TimesOf(child, line); i > 0; i--)
                    if (Convert(child, line, depth + 1) is { } made)
                        node.Children.Add(made);
            return node;
        }

        private int TimesOf(XElement element, int parentLine) => element.Attribute("times") is not { } times ? 1
            : int.TryParse(times.Value, CultureInfo.InvariantCulture, out int count) ? count : throw new ContentException(file, LineOf(element, parentLine), $"times=\"{times.Value}\": expected a whole number");
    }

    private static XElement Expand(XElement use, XElement part, string file, int line)
    {
        Dictionary<string, string> values = [];
        foreach (XAttribute parameter in part.Attributes())
            if (parameter.Name != "name")
                values[parameter.Name.LocalName] = parameter.Value;
        List<XAttribute> passed = [];
        foreach (XAttribute attribute in use.Attributes())
        {
            if (values.ContainsKey(attribute.Name.LocalName))
                values[attribute.Name.LocalName] = attribute.Value;
            else
                passed.Add(attribute);
        }
        if (values.ContainsKey("text") && !use.HasElements && use.Value.Trim() is { Length: > 0 } text)
            values["text"] = text;

        XElement body = new(part.Elements().FirstOrDefault() ?? throw new ContentException(file, line, $"part '{part.Attribute("name")?.Value}' is empty"));
        foreach (XElement at in body.DescendantsAndSelf())
        {
            foreach (XAttribute attribute in at.Attributes())
                attribute.Value = Fill(attribute.Value);
            foreach (XText t in at.Nodes().OfType<XText>())
                t.Value = Fill(t.Value);
        }
        foreach (XAttribute attribute in passed)
        {
            string value = attribute.Value;
            // A place without a size keeps the size that the part has.
            if (attribute.Name == "at" && body.Attribute("at") is { } placed && !value.Contains('x'))
                value += " " + placed.Value.Split(' ').FirstOrDefault(word => word.Contains('x'));
            body.SetAttributeValue(attribute.Name, value.TrimEnd());
        }
        if (use.HasElements)
        {
            if (body.Descendants("slot").FirstOrDefault() is { } slot)
                slot.ReplaceWith(use.Elements());
            else
                body.Add(use.Elements());
        }
        return body;

        string Fill(string text) => text.Contains('$')
            ? Parameter().Replace(text, m => values.TryGetValue(m.Groups[1].Value, out string? value) ? value : m.Value)
            : text;
    }

    [GeneratedRegex(@"\$\{?(\w+)\}?")]
    private static partial Regex Parameter();
}
