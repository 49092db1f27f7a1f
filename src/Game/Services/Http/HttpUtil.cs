using System.Text;

namespace Windage.Services.Http;

public static class HttpUtil
{
    /// <summary>As the signed protocol writes values in an address: what ASCII lacks becomes "%u" and four digits.</summary>
    public static string UrlEncodeUnicode(string text)
    {
        StringBuilder encoded = new(text.Length);
        foreach (char letter in text)
            if (char.IsAsciiLetterOrDigit(letter) || "!'()*-._".Contains(letter))
                encoded.Append(letter);
            else if (letter == ' ')
                encoded.Append('+');
            else
                encoded.Append(letter < 128 ? $"%{(int)letter:x2}" : $"%u{(int)letter:x4}");
        return encoded.ToString();
    }
}
