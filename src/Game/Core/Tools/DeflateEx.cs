/*
 * Turns text into an ASCII-only string and back, wholly in memory, Decompress undoing the steps of
 * Compress in reverse order.
 */
using System.Diagnostics.CodeAnalysis;
using System.IO.Compression;
using System.Text;

namespace Windage.Core.Tools;

/// <summary>Compresses texts: UTF-8, raw deflate, Base64.</summary>
public static class DeflateEx
{
    /// <summary>None for none.</summary>
    [return: NotNullIfNotNull(nameof(text))]
    public static string? Compress(string? text)
    {
        if (text is null)
            return null;
        using MemoryStream output = new();
        // Disposing the deflate stream writes its last block, so this must end before output is
        // read; ToArray still works on the closed MemoryStream.
        using (DeflateStream deflate = new(output, CompressionLevel.Optimal))
            deflate.Write(Encoding.UTF8.GetBytes(text));
        return Convert.ToBase64String(output.ToArray());
    }

    public static string Decompress(string base64)
    {
        using DeflateStream inflate = new(new MemoryStream(Convert.FromBase64String(base64)), CompressionMode.Decompress);
        return new StreamReader(inflate, Encoding.UTF8).ReadToEnd();
    }
}
