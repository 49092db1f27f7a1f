namespace Windage.Engine.Rendering;

/// <summary>A picture that a camera draws into, for showrooms and lenses.</summary>
public sealed class RenderTarget(int width, int height)
{
    public int Width { get; } = width;
    public int Height { get; } = height;
}
