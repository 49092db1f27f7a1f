using System.Xml;
using System.Xml.Linq;

namespace Windage.Engine.Assets;

/// <summary>Reads the XML files of the content folder.</summary>
internal static class XmlFile
{
    /// <summary>Whoever walks deeper trees runs out of stack, and with that the program ends.</summary>
    public const int MostDepth = 100;

    // No file of ours declares texts of its own, and declared ones can hold each other until memory is full.
    private static readonly XmlReaderSettings Plain = new() { DtdProcessing = DtdProcessing.Prohibit };

    /// <summary>The root with everything below it; a <see cref="ContentException"/> says where the file is wrong.</summary>
    public static XElement Read(string file)
    {
        try
        {
            using Stream stream = ContentFile.Open(file);
            // Before anything is built: that takes longer with each level.
            using (XmlReader reader = XmlReader.Create(stream, Plain))
                while (reader.Read())
                    if (reader.Depth > MostDepth)
                        throw new ContentException(file, ((IXmlLineInfo)reader).LineNumber, $"elements lie in each other more than {MostDepth} deep");
            stream.Position = 0;
            using XmlReader again = XmlReader.Create(stream, Plain);
            return XElement.Load(again, LoadOptions.SetLineInfo);
        }
        catch (XmlException e)
        {
            throw new ContentException(file, e.LineNumber, e.Message);
        }
    }
}
