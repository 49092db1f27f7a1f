using System.Buffers.Binary;
using System.Numerics;
using System.Xml.Linq;
using Windage.Engine.Assets;

namespace Windage.Engine.Ui;

/// <summary>One picture of the interface, by name: a symbol of the SVG sheets in "sprites", a PNG there, or what a model looks like.</summary>
public sealed class Sprite
{
    static Sprite()
    {
        Resources.Register(new AssetKind<Sprite>("sprites", [".png"], ReadPng) 
        {
            Other = name => SpriteSheets.Find(name) ?? ModelPicture.Find(name) ?? SpriteSheets.Lost(name), StandIn = static () => SpriteSheets.StandIn("stand-in"), Release = Atlas.Shared.Shrink,
        });
        Resources.FileChanged += static file =>
        {
            if (file.EndsWith(".svg", StringComparison.OrdinalIgnoreCase))
                SpriteSheets.Forget();
        };
    }

    internal Sprite(string name, Vector2 size) => (Name, Size) = (name, size);

    public string Name { get; }

    /// <summary>Natural size in reference units.</summary>
    public Vector2 Size { get; }

    /// <summary>How much of the left, top, right and bottom keeps its shape when the rest is stretched; none for a plain picture.</summary>
    public Vector4? Slice { get; internal init; }

    /// <summary>Room that shadows and glows take round the picture.</summary>
    internal float Pad { get; init; }
    internal SpriteFinish Finish { get; init; }

    /// <summary>Its symbol, and the one that is drawn: another one's when it is only like it.</summary>
    internal XElement? Symbol { get; init; }
    internal XElement? Drawn { get; init; }

    /// <summary>What draws it when it is a model.</summary>
    internal ModelPicture? Picture { get; init; }

    /// <summary>For a PNG; empty for symbols.</summary>
    internal string File { get; init; } = "";

    /// <summary>Without a message when there is none.</summary>
    internal static Sprite? Named(ReadOnlySpan<char> name) => SpriteSheets.Find(name) ?? Resources.Find<Sprite>(name.ToString());

    /// <summary>Draws every symbol once; what can't be drawn is logged. For the content check.</summary>
    public static void DrawAll()
    {
        SpriteSheets.Forget();
        Parallel.ForEach(SpriteSheets.All, static sprite =>
        {
            using SpriteArt.Pixels pixels = SpriteArt.Draw(sprite, (int)sprite.Size.X, (int)sprite.Size.Y, 1);
        });
    }

    private static Sprite ReadPng(string name, string file)
    {
        Span<byte> head = stackalloc byte[24];
        using Stream stream = ContentFile.Open(file);
        if (stream.ReadAtLeast(head, head.Length, throwOnEndOfStream: false) < head.Length || !head[1..4].SequenceEqual("PNG"u8))
            throw new InvalidDataException("this is no PNG");
        return new Sprite(name, new Vector2(BinaryPrimitives.ReadInt32BigEndian(head[16..]), BinaryPrimitives.ReadInt32BigEndian(head[20..]))) { File = file };
    }
}

/// <summary>What the game adds to a flat drawing.</summary>
internal enum SpriteFinish : byte
{
    None,
    /// <summary>Light from above, shade below, a bright rim and an ink outline: crude shapes look like one set.</summary>
    Icon,
    /// <summary>A soft shadow on what lies beneath.</summary>
    Drop,
    /// <summary>Drawn once, small, and stretched: glows and rays.</summary>
    Soft,
}
