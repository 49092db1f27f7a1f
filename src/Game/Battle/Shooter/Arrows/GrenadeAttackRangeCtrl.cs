using Windage.Engine.Navigation;
using Windage.Engine.Rendering.Effects;

namespace Windage.Battle.Shooter.Arrows;

/// <summary>The mark on the ground where a grenade will land: farther off the higher the player aims.</summary>
public sealed class GrenadeAttackRangeCtrl : Component
{
    private const string MoveEvent = "GRENADE_MOVE_EFFECT", ShowEvent = "GRENADE_SHOW_EFFECT";

    private const int Corners = 36;

    /// <summary>Above the grass.</summary>
    private const float Height = 2;

    private LineStrip ring = null!;
    private float mDistanceMaxTarget;
    private Vector3 mOriginCenterPos;

    [Engine.Scene.Child] public SceneObject effect { get; set; } = null!;

    /// <summary>Nobody throws nearer than this.</summary>
    public float mBeyondLength { get; set; }
    public float radius { get; set; } = 10;

    protected override void OnCreated()
    {
        EventBus.AddListener<Vector3, float, float>(MoveEvent, MoveEffect, permanent: true);
        EventBus.AddListener(ShowEvent, RestoreEffectPos, permanent: true);
        ring = effect.GetInChildren<LineStrip>(inactive: true)!;
        effect.Active = false;
    }

    protected override void OnDestroyed()
    {
        EventBus.RemoveListener<Vector3, float, float>(MoveEvent, MoveEffect);
        EventBus.RemoveListener(ShowEvent, RestoreEffectPos);
    }

    /// <param name="distance">Of the farthest target.</param>
    public void ShowEffect(bool show, float distance)
    {
        effect.Active = show;
        if (!show)
            return;
        mDistanceMaxTarget = distance;
        mOriginCenterPos = new Vector3(0, 0.1f, mBeyondLength + distance / 2);
        RestoreEffectPos();
    }

    /// <param name="rotation">Where the player aims, in degrees.</param>
    /// <param name="min">The highest that he can aim.</param>
    /// <param name="max">The lowest.</param>
    private void MoveEffect(Vector3 rotation, float min, float max)
    {
        Turn(rotation.Y);
        Place(effect.LocalPosition with { Z = mBeyondLength + (1 - (rotation.X - min) / (max - min)) * mDistanceMaxTarget });
    }

    private void RestoreEffectPos()
    {
        Turn(0);
        Place(mOriginCenterPos);
    }

    /// <summary>Upright, though the player may look down on the field.</summary>
    private void Turn(float aside) => Object.Rotation = Angles.FromEuler(0, (Object.Parent?.Euler.Y ?? 0) + aside, 0);

    private void Place(Vector3 place)
    {
        effect.LocalPosition = place;
        if (Ground.Current is not { } ground)
            return;
        Vector3 middle = effect.Position = ground.At(effect.Position.X, effect.Position.Z) + new Vector3(0, mOriginCenterPos.Y, 0);
        ring.Points.Clear();
        for (int i = 0; i < Corners; i++)
        {
            var (z, x) = MathF.SinCos(i * MathF.Tau / Corners);
            ring.Points.Add(effect.ToLocal(ground.At(middle.X + x * radius, middle.Z + z * radius) + new Vector3(0, Height, 0)));
        }
    }

    public Vector3 GetGrenadeEffectCenter() => effect.Position;
}
