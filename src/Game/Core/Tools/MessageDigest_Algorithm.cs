using System.Security.Cryptography;

namespace Windage.Core.Tools;

/// <summary>MD5 digests of texts (lower-case digits) and of files (upper-case digits).</summary>
public static class MessageDigest_Algorithm
{
    public static string getMd5Hash(string text) => Utils.Md5(text);

    public static bool verifyMd5Hash(string text, string hash) => getMd5Hash(text).Equals(hash, StringComparison.OrdinalIgnoreCase);

    /// <summary>Empty when the file cannot be read.</summary>
    public static string getFileMd5Hash(string path)
    {
        try
        {
            using FileStream file = new(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
            return Convert.ToHexString(MD5.HashData(file));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
        {
            return "";
        }
    }
}
