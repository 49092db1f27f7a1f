using System.Numerics;

namespace Windage.Engine.Rendering.Fields;

/// <summary>How fine and how thick things are drawn that stand together.</summary>
internal static class PatchDetail
{
    /// <summary>Grass so near the viewer's place, in metres, stands so thick that a part of it does: the rest would lie behind.</summary>
    private const float ThickWithin = 11, ThickShare = 0.7f;

    /// <param name="isGrass">Or trees and other things.</param>
    /// <param name="pixels">How large a metre shows.</param>
    public static int For(bool isGrass, float pixels) => isGrass ? pixels > 150 ? 2 : pixels > 50 ? 1 : 0 : pixels > 40 ? 2 : pixels > 14 ? 1 : 0;

    /// <summary>The most of its triangles that any quality class draws.</summary>
    public static float MostOf(bool isGrass, Vector3 centre) => isGrass && IsThick(centre) ? ThickShare : 1;

    /// <summary>Whether grass there was planted for whoever stands at the viewer's place.</summary>
    public static bool IsThick(Vector3 centre) => new Vector2(centre.X, centre.Z).Length() < ThickWithin;
}
