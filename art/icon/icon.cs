/*
 * Takes the deer's head before a black and a white ground, works out its transparency from the
 * two, and paints it into two masters, one for small icons and one for large. At scales the
 * fitting master to each size as a PNG, and WriteIco and WriteIcns pack the PNGs into one file for
 * each system. The top statements run in order and the functions read their variables, so deer
 * must be set before Compose runs, and both masters before At.
 */
#:project ../../src/Engine/Engine.csproj
// Makes the game's icon, in the forms that the systems want: src/Game/Package. It is the game's own deer, looked at through a scope.
// Needs a screen:  dotnet run art/icon/icon.cs    or, without a desktop,    .ci/virtual-screen dotnet run art/icon/icon.cs
// With "sheet FILE.png" it also saves a picture of all sizes, on light and on dark.
using System.Buffers.Binary;
using System.Numerics;
using System.Text;
using SkiaSharp;
using Windage.Engine.Assets;
using Windage.Engine.Rendering;
using Windage.Engine.Scene;
using Color = Windage.Engine.Scene.Color;

const int Fine = 1536, Side = 1024;
SKColor ink = new(0x2B, 0x16, 0x0A);
SKSamplingOptions smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

string folder = Path.Combine(Path.GetDirectoryName(Resources.Content.Root)!, "src/Game/Package");
Directory.CreateDirectory(folder);
using SKImage deer = Portrait();
using SKImage large = Compose(isSmall: false), small = Compose(isSmall: true);

// A share below 1 leaves a clear margin: At(64, 0.82f) draws the icon 52.48 pixels wide, 5.76 from
// each edge. The master is chosen by the whole size, not by the drawn side.
byte[] At(int size, float share = 1)
{
    using SKSurface surface = SKSurface.Create(new SKImageInfo(size, size));
    float side = size * share, edge = (size - side) / 2;
    surface.Canvas.DrawImage(size <= 48 ? small : large, SKRect.Create(edge, edge, side, side), smooth);
    using SKImage made = surface.Snapshot();
    using SKData data = made.Encode(SKEncodedImageFormat.Png, 100);
    return data.ToArray();
}

int[] sizes = [16, 24, 32, 48, 64, 128, 256];
WriteIco(Path.Combine(folder, "Windage.ico"), [.. sizes.Select(size => (size, At(size)))]);
// Macs leave a margin round every icon.
WriteIcns(Path.Combine(folder, "Windage.icns"), [("icp4", At(16, 0.88f)), ("icp5", At(32, 0.86f)), ("ic11", At(32, 0.86f)), ("ic12", At(64, 0.82f)), ("ic07", At(128, 0.82f)), ("ic08", At(256, 0.82f)), ("ic13", At(256, 0.82f)), ("ic09", At(512, 0.82f)), ("ic14", At(512, 0.82f))]);
File.WriteAllBytes(Path.Combine(folder, "Windage.png"), At(256));
if (args is ["sheet", var sheet])
    File.WriteAllBytes(sheet, Sheet());

// Head and antlers on nothing: what differs between a black and a white ground is seen through.
SKImage Portrait()
{
    using World world = new(seed: 1);
    using GameWindow window = new(world, "Icon", (Fine, Fine));
    Model model = Resources.Load<Model>("creatures/deer")!;
    Vector3 head = model.Skeleton!.RestPoses[model.Skeleton.IndexOf("head")].Translation;
    // In a square as small as a fingernail, antlers true to nature are hairs: these are shorter and thicker.
    float crown = head.Y + 0.85f;
    foreach (Mesh mesh in model.Meshes)
        for (int i = 0; i < mesh.Positions.Length; i++)
            if (mesh.Positions[i].Y > crown)
            {
                // The push along the normal grows from nothing at the crown to 0.05 at 0.25 above
                // it, so no step shows where it begins. Heights above the crown then shrink to
                // 0.7: a point 0.1 above with a level normal moves out by 0.02 and ends 0.07
                // above.
                Vector3 place = mesh.Positions[i] + mesh.Normals[i] * Math.Min(0.05f, (mesh.Positions[i].Y - crown) * 0.2f);
                mesh.Positions[i] = new Vector3(place.X, crown + (place.Y - crown) * 0.7f, place.Z);
            }
    new SceneObject("Deer").Add<ModelRenderer>().Model = model;
    SceneObject eye = new("Eye") { Tag = "MainCamera" };
    Camera camera = eye.Add<Camera>();
    (camera.Clear, camera.FieldOfView) = (ClearMode.Color, 14);
    // At a distance of 21, a view of 14 degrees takes in about 5.2 units.
    Vector3 from = Vector3.Transform(Vector3.UnitZ, Angles.FromEuler(-3, 24, 0)), goal = head + new Vector3(0.1f, 0.95f, 0);
    eye.Position = goal + from * 21;
    eye.LookAt(goal);
    using SKBitmap dark = Take(Color.Black), light = Take(Color.White);
    SKBitmap made = new(new SKImageInfo(Fine, Fine, SKColorType.Rgba8888, SKAlphaType.Premul));
    for (int y = 0; y < Fine; y++)
        for (int x = 0; x < Fine; x++)
        {
            SKColor on = dark.GetPixel(x, y);
            // Over black a pixel shows its colour times alpha, over white the same plus the white
            // that comes through, so the difference is 255 less alpha. Green 60 and 187 differ by
            // 127, which gives alpha 128. One channel is enough, as both grounds are without hue.
            byte alpha = (byte)Math.Clamp(255 - (light.GetPixel(x, y).Green - on.Green), 0, 255);
            // SetPixel wants the colour before it was multiplied by alpha, so this divides: 60 *
            // 255 / 128 = 119. Alpha 0 would divide by zero, and Min keeps a byte from wrapping
            // round.
            made.SetPixel(x, y, alpha == 0 ? default : new SKColor((byte)Math.Min(255, on.Red * 255 / alpha), (byte)Math.Min(255, on.Green * 255 / alpha), (byte)Math.Min(255, on.Blue * 255 / alpha), alpha));
        }
    return SKImage.FromBitmap(made);

    // Nothing but the ground may differ between two takes, or the alpha comes out wrong where the
    // deer moved.
    SKBitmap Take(Color ground)
    {
        string file = Path.GetTempFileName() + ".png";
        camera.Background = ground;
        window.Step(2);
        window.Draw();
        window.Screenshot(file);
        SKBitmap taken = SKBitmap.Decode(file);
        File.Delete(file);
        return taken;
    }
}

// Small ones show more of the head and less about it.
SKImage Compose(bool isSmall)
{
    using SKSurface surface = SKSurface.Create(new SKImageInfo(Side, Side));
    SKCanvas canvas = surface.Canvas;
    SKPoint middle = new(Side / 2, Side / 2);
    using SKRoundRect frame = new(SKRect.Create(12, 12, Side - 24, Side - 24), 220);
    using SKPaint paint = new() { IsAntialias = true, Color = ink };
    canvas.DrawRoundRect(frame, paint);
    // The small master's one ink frame is 62 wide, nearly a pixel at size 16, where a pixel covers
    // 64. The large one has ink from 12 to 34, gold to 56 and ink to 68. Each radius is smaller by
    // the ring outside it (220, 198, 176, 164), so the corners stay parallel.
    float edge = isSmall ? 62 : 56;
    if (!isSmall)
    {
        // A rim of gold, lit from above, as the game's frames have it.
        using SKShader gold = SKShader.CreateLinearGradient(new SKPoint(0, 0), new SKPoint(0, Side), [new SKColor(0xFF, 0xEE, 0xA0), new SKColor(0xFF, 0xC9, 0x33), new SKColor(0xD8, 0x74, 0x0C)], [0, 0.35f, 1], SKShaderTileMode.Clamp);
        using SKRoundRect rim = new(SKRect.Create(34, 34, Side - 68, Side - 68), 198);
        paint.Shader = gold;
        canvas.DrawRoundRect(rim, paint);
        paint.Shader = null;
        using SKRoundRect within = new(SKRect.Create(56, 56, Side - 112, Side - 112), 176);
        canvas.DrawRoundRect(within, paint);
    }
    using SKRoundRect inner = new(SKRect.Create(12 + edge, 12 + edge, Side - 24 - 2 * edge, Side - 24 - 2 * edge), isSmall ? 158 : 164);
    // Until Restore all drawing is cut to the inner frame, so the hairs and the deer can run past
    // it without covering the rim.
    canvas.Save();
    canvas.ClipRoundRect(inner, antialias: true);
    using (SKShader ground = SKShader.CreateRadialGradient(new SKPoint(Side / 2, Side * 0.42f), Side * 0.72f,
        [new SKColor(0xF4, 0xFF, 0xB8), new SKColor(0xB4, 0xEA, 0x4C), new SKColor(0x5D, 0xB5, 0x26), new SKColor(0x1E, 0x6B, 0x2A)], [0, 0.3f, 0.62f, 1], SKShaderTileMode.Clamp))
    {
        paint.Shader = ground;
        canvas.DrawPaint(paint);
        paint.Shader = null;
    }
    if (!isSmall)
    {
        // The scope: its ring and hairs, behind the antlers.
        paint.Style = SKPaintStyle.Stroke;
        paint.Color = ink;
        paint.StrokeWidth = 30;
        canvas.DrawCircle(middle, 385, paint);
        paint.StrokeWidth = 12;
        canvas.DrawLine(0, middle.Y, Side, middle.Y, paint);
        canvas.DrawLine(middle.X, 0, middle.X, Side, paint);
        paint.Style = SKPaintStyle.Fill;
    }
    float size = isSmall ? 1400 : 1050, outline = isSmall ? 34 : 15;
    SKRect place = SKRect.Create(middle.X - size * 0.49f, isSmall ? -250 : 14, size, size);
    using SKPaint flat = new() { ColorFilter = SKColorFilter.CreateBlendMode(ink, SKBlendMode.SrcIn) };
    // Forty ink silhouettes, 9 degrees apart on a circle, join into an outline. The circle sits
    // lower by 0.3 of its radius, so the line is heavier below: a radius of 15 reaches 19.5 down
    // and 10.5 up.
    for (int i = 0; i < 40; i++)
    {
        SKRect moved = place;
        moved.Offset(MathF.Cos(i * MathF.Tau / 40) * outline, MathF.Sin(i * MathF.Tau / 40) * outline + outline * 0.3f);
        canvas.DrawImage(deer, moved, smooth, flat);
    }
    // Brighter than the daylight it stands in, so that it comes forward.
    using SKPaint bright = new() { ColorFilter = SKColorFilter.CreateColorMatrix([1.2f, 0, 0, 0, 0, 0, 1.17f, 0, 0, 0, 0, 0, 1.1f, 0, 0, 0, 0, 0, 1, 0]) };
    // Drawn last, to cover the silhouettes and leave only their rim.
    canvas.DrawImage(deer, place, smooth, bright);
    canvas.Restore();
    return surface.Snapshot();
}

byte[] Sheet()
{
    using SKSurface surface = SKSurface.Create(new SKImageInfo(1100, 560));
    surface.Canvas.Clear(new SKColor(0xE8, 0xEC, 0xF0));
    surface.Canvas.DrawRect(0, 280, 1100, 280, new SKPaint { Color = new SKColor(0x20, 0x24, 0x2A) });
    int x = 10;
    foreach (int size in sizes.Reverse())
    {
        using SKImage one = SKImage.FromEncodedData(At(size));
        surface.Canvas.DrawImage(one, x, 10, smooth);
        surface.Canvas.DrawImage(one, x, 290, smooth);
        if (size <= 32)
            surface.Canvas.DrawImage(one, SKRect.Create(900, 10 + (size - 16) * 10, size * 5, size * 5), new SKSamplingOptions(SKFilterMode.Nearest));
        x += size + 14;
    }
    using SKData data = surface.Snapshot().Encode(SKEncodedImageFormat.Png, 100);
    return data.ToArray();
}

static void WriteIco(string file, (int Size, byte[] Png)[] pictures)
{
    using BinaryWriter to = new(File.Create(file));
    to.Write((ushort)0);
    to.Write((ushort)1);
    to.Write((ushort)pictures.Length);
    // Where the first PNG begins, after the header and the entries: 6 + 16 * 7 = 118 for seven
    // pictures. Each entry adds its PNG's length, so the PNGs must follow in the same order.
    int at = 6 + 16 * pictures.Length;
    foreach (var (size, png) in pictures)
    {
        to.Write((byte)size); // 256 is written as 0
        to.Write((byte)size);
        to.Write((ushort)0);
        to.Write((ushort)1);
        to.Write((ushort)32);
        to.Write(png.Length);
        to.Write(at);
        at += png.Length;
    }
    foreach (var (_, png) in pictures)
        to.Write(png);
}

static void WriteIcns(string file, (string Kind, byte[] Png)[] pictures)
{
    using BinaryWriter to = new(File.Create(file));
    Head("icns", pictures.Sum(p => p.Png.Length + 8));
    foreach (var (kind, png) in pictures)
    {
        Head(kind, png.Length);
        to.Write(png);
    }

    // The length is big-endian and counts these eight bytes too: a PNG of 1000 bytes gets 1008.
    // The file's own header works the same way, which is why the sum above adds 8 for each picture
    // but not for the file. A kind must have four ASCII characters.
    void Head(string kind, int length)
    {
        to.Write(Encoding.ASCII.GetBytes(kind));
        to.Write(BinaryPrimitives.ReverseEndianness(length + 8));
    }
}
