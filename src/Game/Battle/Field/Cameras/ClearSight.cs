using System.Collections;

namespace Windage.Battle.Field.Cameras;

/// <summary>Animals between the camera and one that fell dissolve until they are past: they neither hide it nor fill the picture's foot, nor do legs hang from its top.</summary>
public sealed class ClearSight
{
    /// <summary>Seconds that one takes to dissolve.</summary>
    private const float Dissolves = 0.25f;

    /// <summary>The eye is above them: antlers reach into the picture where their bodies don't.</summary>
    private const float Antlers = 11;

    /// <summary>Units between the middles of two that are in one another.</summary>
    private const float Through = 6;

    /// <summary>Degrees from the picture's middle to its foot, and to where one that fell comes back: at the foot it would flash up as the camera moves.</summary>
    private const float Shown = 25, Back = 12;

    /// <summary>The share of the way to one that fell from which on grass doesn't hide it; elsewhere that has made way.</summary>
    private const float Lifted = 0.3f;

    /// <summary>In distances of the subject: farther away legs are too small to be noticed.</summary>
    private const float Behind = 2.5f;

    /// <summary>For each unit ahead: so far up the picture's top cuts an animal's back off, and so far aside one still sees some of it.</summary>
    private const float Top = 0.35f, Side = 0.4f;

    /// <summary>Lower than any land.</summary>
    private const float Anywhere = -10000;

    private readonly List<Dissolving> seen = [];
    private readonly List<ModelRenderer> skins = [];

    /// <summary>To be called for each picture.</summary>
    public void Keep(Vector3 eye, Vector3 subject)
    {
        foreach (TargetObject target in TargetManager.Instance?.targets ?? [])
            if (IsInTheWay(target, eye, subject) && !IsKnown(target))
                seen.Add(new Dissolving(target));
        for (int i = seen.Count - 1; i >= 0; i--)
            if (!seen[i].Go(IsInTheWay(seen[i].Target, eye, subject, Back) ? -Time.Delta / Dissolves : Time.Delta / Dissolves))
                seen.RemoveAt(i);
    }

    /// <summary>Those that fell lie on the grass, with the arrows in them. What of them is under water stays there.</summary>
    public void LiftFromGrass(float far)
    {
        foreach (TargetObject target in TargetManager.Instance?.targets ?? [])
        {
            if (target is not { s_isDead: true, normalBehavior.Sinks: false } || !target.m_objShape || IsInWater(target.Middle))
                continue;
            skins.Clear();
            target.m_objShape.GetAllInChildren(skins);
            foreach (ModelRenderer skin in skins)
                (skin.Lift, skin.LiftsAbove) = (far * Lifted, CameraPlace.Land?.WaterLevel ?? Anywhere);
        }
    }

    private static bool IsInWater(Vector3 place) => CameraPlace.Land is { WaterLevel: { } water } land && land.HeightAt(place.X, place.Z) < water;

    /// <summary>Two pictures behind the loading screen, with all animals as from close by, then with all as they dissolve: their shaders would come late with the first kill.</summary>
    public static IEnumerator Rehearse()
    {
        ClearSight sight = new();
        DrawList list = DrawList.Current;
        list.ShowsAll = true;
        try
        {
            yield return null;
            foreach (TargetObject target in TargetManager.Instance?.targets ?? [])
                if (target.normalBehavior && target.m_objShape)
                    sight.seen.Add(new Dissolving(target));
            foreach (Dissolving one in sight.seen)
                one.Go(-0.01f);
            yield return null;
        }
        finally
        {
            list.ShowsAll = false;
            sight.End();
        }
    }

    private bool IsKnown(TargetObject target)
    {
        foreach (Dissolving one in seen)
            if (one.Target == target)
                return true;
        return false;
    }

    /// <summary>All are there again.</summary>
    public void End()
    {
        foreach (Dissolving one in seen)
            one.Go(1);
        seen.Clear();
    }

    /// <summary>Whether it stands before the subject; a living one also if it runs through it, or if one sees only its legs behind it. Others that fell stay, unless one sees no more of them than their legs or antlers.</summary>
    private static bool IsInTheWay(TargetObject target, Vector3 eye, Vector3 subject, float shown = Shown)
    {
        float far = Vector3.Distance(subject, eye);
        if (target.s_isDead)
            return Angles.Between(target.Middle - eye, subject - eye) > shown && CameraPlace.IsBefore(target, subject, eye, far * FallenView.Cleared, Antlers);
        return CameraPlace.IsBefore(target, subject, eye, far * FallenView.Cleared, Antlers)
            || Vector3.Distance(target.Middle, subject) < Through && CameraPlace.IsBefore(target, subject, eye, far + Through)
            || IsCutOff(target, eye, subject);
    }

    /// <summary>It stands so near behind the subject that the picture's top leaves little more than its legs.</summary>
    private static bool IsCutOff(TargetObject target, Vector3 eye, Vector3 subject)
    {
        Vector3 away = target.Middle - eye, way = subject - eye;
        if (!target.IsAnimalInField || away.Length() > Behind * way.Length())
            return false;
        way = Vector3.Normalize(way);
        Vector3 right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, way));
        float ahead = Vector3.Dot(away, way);
        return Vector3.Dot(away, Vector3.Cross(way, right)) is var up && up > Top * ahead && up < 2 * Top * ahead && MathF.Abs(Vector3.Dot(away, right)) < Side * ahead;
    }

    /// <summary>One of them, with what its skins are made of.</summary>
    private sealed class Dissolving(TargetObject target)
    {
        private readonly (ModelRenderer Skin, Material? Solid, Material Thin, bool CastsShadow)[] skins = [.. target.m_objShape.GetAllInChildren<ModelRenderer>().Select(Thin)];
        private float left = 1;

        public TargetObject Target => target;

        /// <summary>Then it throws no shadow any more.</summary>
        private bool Sinks => target.normalBehavior?.animatorController is { startSink: true };

        /// <summary>False once it is whole again.</summary>
        public bool Go(float share)
        {
            left = Math.Clamp(left + share, 0, 1);
            if (target.hpManger is { } bar && bar)
                bar.Shown = left;
            foreach (var (skin, solid, thin, castsShadow) in skins)
            {
                if (!skin)
                    continue;
                (skin.Material, skin.CastsShadow) = (left < 1 ? thin : solid, castsShadow && left > 0.5f && !Sinks);
                thin.Color = thin.Color with { A = left };
            }
            return left < 1;
        }

        private static (ModelRenderer, Material?, Material, bool) Thin(ModelRenderer skin)
        {
            Material thin = skin.Material?.Copy() ?? new Material();
            thin.SetKeyword("SIEVE", true);
            return (skin, skin.Material, thin, skin.CastsShadow);
        }
    }
}
