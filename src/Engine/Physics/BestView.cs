using System.Numerics;

namespace Windage.Engine.Physics;

/// <summary>
/// How to look at an animal that fell. With its feet straight towards one it would seem to run, from behind it would be a sack: one sees its
/// face and each of its legs from past its head.
/// </summary>
/// <param name="From">The level way to where one stands; from there on, away from the head, come its feet, and then its tail.</param>
/// <param name="Head">From its trunk to its head, over the ground.</param>
public readonly record struct BestView(Vector3 From, Vector3 Head);
