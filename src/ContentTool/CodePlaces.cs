/*
 * Opens the portable PDB beside an assembly and turns a method and an IL offset into file and
 * line. Without that file provider stays null and Of falls back on the method's name; Dispose
 * closes the symbols, so Of has to be called before it.
 */
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace Windage.ContentTool;

/// <summary>Tells from which source line compiled code came.</summary>
internal sealed class CodePlaces : IDisposable
{
    private readonly MetadataReaderProvider? provider;

    public CodePlaces(Assembly assembly)
    {
        string symbols = Path.ChangeExtension(assembly.Location, ".pdb");
        if (File.Exists(symbols))
            provider = MetadataReaderProvider.FromPortablePdbStream(File.OpenRead(symbols));
    }

    /// <summary>"file(line)", or the method's name when the build left no symbols.</summary>
    public string Of(MethodBase method, int offset)
    {
        if (provider?.GetMetadataReader() is not { } reader)
            return $"{method.DeclaringType}.{method.Name}";
        // The low 24 bits of a metadata token are the row number: 0x06000012 gives row 0x12.
        MethodDebugInformation information = reader.GetMethodDebugInformation(MetadataTokens.MethodDefinitionHandle(method.MetadataToken & 0xFFFFFF));
        // Points come in order of offset, so the last visible one not beyond the call wins: of 0,
        // 5 and 12, offset 9 takes 5. If none fits, Document stays nil.
        SequencePoint last = default;
        foreach (SequencePoint point in information.GetSequencePoints())
            if (!point.IsHidden && point.Offset <= offset)
                last = point;
        return last.Document.IsNil ? $"{method.DeclaringType}.{method.Name}" : $"{reader.GetString(reader.GetDocument(last.Document).Name)}({last.StartLine})";
    }

    public void Dispose() => provider?.Dispose();
}
