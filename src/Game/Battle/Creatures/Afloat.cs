using Windage.Engine.Navigation;
using Windage.Engine.Rendering.Effects;

namespace Windage.Battle.Creatures;

/// <summary>What holds a bird, alive or dead, and any animal that died, to the water that it lies in: rings that run out from it, its image in the water, and from above what of it is under water.</summary>
public sealed class Afloat : Component
{
    /// <summary>Seconds that a ring runs, and how wide it is at both ends of its way.</summary>
    private const float RingTime = 3.2f, Narrow = 3.4f, Wide = 9;

    /// <summary>How strong a new ring is, and up to which height a bird still touches the water, in units.</summary>
    private const float Strength = 0.5f, Touches = 3;

    /// <summary>In units, of the birds that these rings are for.</summary>
    private const float BirdLength = 4;

    /// <summary>Who looks down more steeply sees into the water: what of the body lies there, no longer its image. In the shader either has faded by then.</summary>
    private const float LooksIn = 0.4f;

    /// <summary>Stands on its head below an object that turns up to down, unless one sees into the water.</summary>
    [Child("mirror/image")] public ModelRenderer Image { get; set; } = null!;
    [Child("ring 1")] public Decal First { get; set; } = null!;
    [Child("ring 2")] public Decal Second { get; set; } = null!;

    /// <summary>The middle of the bird, which goes its own way once it is dead.</summary>
    [Hidden] public SceneObject? Body { get; set; }
    [Hidden] public float Level { get; set; }

    [Hidden]
    public ModelRenderer? Bird
    {
        get => Image.Twin;
        set => (Image.Twin, Image.Model) = (value, value?.Model);
    }

    /// <summary>Round an animal that comes to lie in this water: rings as wide as it is long.</summary>
    public static void Hold(SceneObject animal, SceneObject middle, float level)
    {
        if (animal.GetInChildren<ModelRenderer>() is not { Model: { } model } body || Resources.Load<Template>("Prefabs/Effect/afloat")?.Instantiate(animal).Get<Afloat>() is not { } afloat)
            return;
        (afloat.Body, afloat.Bird, afloat.Level) = (middle, body, level);
        afloat.Object.LocalScale = new Vector3(Math.Max(1, (model.Max.Z - model.Min.Z) * body.Object.LossyScale.Y / BirdLength) / animal.LossyScale.Y);
    }

    protected override void LateTick()
    {
        if (!Body)
            return;
        Vector3 place = Body.Position;
        Image.Enabled = place.Y - Level < Touches * Object.LossyScale.Y;
        // One that lies on the bank has no more than its head or its legs in the water.
        First.Enabled = Second.Enabled = Image.Enabled && !(Ground.Current?.HeightAt(place.X, place.Z) > Level);
        if (!Image.Enabled)
            return;
        Object.SetPose(place with { Y = Level }, Quaternion.Identity);
        Run(First, 0);
        Run(Second, 0.5f);
        if (!Bird)
            return;
        SceneObject bird = Bird.Object;
        Vector3 size = Object.LossyScale;
        (Image.Object.LocalPosition, Image.Object.LocalRotation, Image.Object.LocalScale) = ((bird.Position - Object.Position) / size, bird.Rotation, bird.LossyScale / size);
        bool looksIn = (BattleDataSource.Instance.seenThrough ?? Engine.Rendering.Camera.Main) is { } camera && Vector3.Normalize(place - camera.Object.Position).Y < -LooksIn;
        Image.Object.Parent!.LocalScale = new Vector3(1, looksIn ? 1 : -1, 1);
        Image.OwnMaterial.Set("level", new Vector4(Level, looksIn ? 1 : 0, 0, 0));
    }

    private static void Run(Decal ring, float ahead)
    {
        float share = (Time.Now / RingTime + ahead) % 1;
        ring.Size = float.Lerp(Narrow, Wide, share);
        ring.Color = ring.Color.WithAlpha(Strength * (1 - share) * Math.Min(share * 6, 1));
    }
}
