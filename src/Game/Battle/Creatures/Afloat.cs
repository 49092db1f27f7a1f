using Windage.Engine.Navigation;
using Windage.Engine.Rendering.Effects;

namespace Windage.Battle.Creatures;

/// <summary>What holds a bird to the water that it lies on, alive or dead: rings that run out from it, and its dim image towards whoever looks.</summary>
public sealed class Afloat : Component
{
    /// <summary>Seconds that a ring runs, and how wide it is at both ends of its way.</summary>
    private const float RingTime = 3.2f, Narrow = 3.4f, Wide = 9;

    /// <summary>How strong a new ring is; how far the image reaches at most; and up to which height a bird still touches the water, in units.</summary>
    private const float Strength = 0.5f, LongestImage = 1.5f, Touches = 3;

    [Child("image")] public Decal Image { get; set; } = null!;
    [Child("ring 1")] public Decal First { get; set; } = null!;
    [Child("ring 2")] public Decal Second { get; set; } = null!;

    /// <summary>The middle of the bird, which goes its own way once it is dead.</summary>
    [Hidden] public SceneObject? Body { get; set; }
    [Hidden] public float Level { get; set; }

    private Camera? eye;
    private float asksIn;

    protected override void LateTick()
    {
        if (!Body)
            return;
        // Another camera may follow the next shot, but not in each picture.
        if ((asksIn -= Time.Delta) <= 0)
            (eye, asksIn) = (Camera.Main, 0.3f);
        Vector3 place = Body.Position;
        bool touches = place.Y - Level < Touches && !(Ground.Current?.HeightAt(place.X, place.Z) > Level);
        Image.Enabled = First.Enabled = Second.Enabled = touches;
        if (!touches)
            return;
        Object.SetPose(place with { Y = Level }, Quaternion.Identity);
        Run(First, 0);
        Run(Second, 0.5f);
        if (!eye)
            return;
        // A mirror shows things as far below it as they are above: from flat before them that reaches towards the eye.
        Vector3 way = eye.Object.Position - place, flat = way with { Y = 0 };
        float far = flat.Length(), reach = Math.Min(far / Math.Max(way.Y, 0.1f), LongestImage);
        if (far > 0.1f)
            Image.Object.Position = Object.Position + flat / far * reach;
    }

    private static void Run(Decal ring, float ahead)
    {
        float share = (Time.Now / RingTime + ahead) % 1;
        ring.Size = float.Lerp(Narrow, Wide, share);
        ring.Color = ring.Color.WithAlpha(Strength * (1 - share) * Math.Min(share * 6, 1));
    }
}
