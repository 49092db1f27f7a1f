using System.Buffers.Binary;
using Raylib_cs;

namespace Windage.Engine.Rendering;

/// <summary>Gives the open window the pictures of an .ico file whose entries are PNGs, so that it is known by them in task bars.</summary>
public static class WindowIcon
{
    // No task bar shows larger ones.
    private const int LargestSide = 128;

    public static unsafe void Set(Stream ico)
    {
        // Macs take it from the program's folder.
        if (OperatingSystem.IsMacOS())
            return;
        byte[] file = new byte[ico.Length];
        ico.ReadExactly(file);
        List<Image> pictures = [];
        for (int entry = 6; entry < 6 + 16 * BinaryPrimitives.ReadUInt16LittleEndian(file.AsSpan(4)); entry += 16)
        {
            int length = BinaryPrimitives.ReadInt32LittleEndian(file.AsSpan(entry + 8)), at = BinaryPrimitives.ReadInt32LittleEndian(file.AsSpan(entry + 12));
            // The side of 256 is written as 0.
            if (file[entry] is > 0 and <= LargestSide)
                pictures.Add(Raylib.LoadImageFromMemory(".png", file[at..(at + length)]));
        }
        fixed (Image* first = pictures.ToArray())
            Raylib.SetWindowIcons(first, pictures.Count);
        foreach (Image picture in pictures)
            Raylib.UnloadImage(picture);
    }
}
