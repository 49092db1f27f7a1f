using System.Numerics;

namespace Windage.Battle.Shooter.Weapons;

/// <summary>
/// Gives a weapon weight: clips say where it is to be, it follows with some delay, lags behind the turning eye, rises with each breath and
/// jumps with the shot. Lengths are in metres, seen from the eye.
/// </summary>
public sealed class HeldWeapon : Component
{
    private const float UnitsPerMetre = 5, FollowRate = 22, MostLag = 7;

    private SceneObject eye = null!;
    private Vector3 sightPlace, place, turn, kick, kickSpeed;
    private Vector2 lag, looked;
    private float aim;
    private bool isPlaced;

    /// <summary>How it lies in the hands at rest.</summary>
    public Vector3 RestPlace { get; set; } = new(0.11f, -0.19f, 0.36f);
    public Vector3 RestTurn { get; set; } = new(-4, -7, 4);

    /// <summary>What comes before the eye when the player aims, and how far from it.</summary>
    [Child(Optional = true)] public SceneObject? sight { get; set; }
    public float EyeRelief { get; set; } = 0.09f;

    /// <summary>How hard it jumps: back and up.</summary>
    public Vector2 Recoil { get; set; } = new(0.055f, 7);

    // ---- moved by clips

    /// <summary>0 at rest, 1 before the eye.</summary>
    public float Aim { get; set; }
    public Vector3 Shift { get; set; }
    public Vector3 Tilt { get; set; }

    /// <summary>Where each hand is on its way: 0 at the first of its places, 1 at the second, and so on.</summary>
    public float Right { get; set; }
    public float Left { get; set; }

    /// <summary>Marks on the weapon that the hands go to.</summary>
    public string[] RightPlaces { get; set; } = ["grip_r"];
    public string[] LeftPlaces { get; set; } = ["grip_l"];

    [Hidden] public Matrix4x4 RightHand => Between(rightMarks, Right);
    [Hidden] public Matrix4x4 LeftHand => Between(leftMarks, Left);

    private SceneObject[] rightMarks = [], leftMarks = [];

    protected override void OnStart()
    {
        rightMarks = [.. RightPlaces.Select(name => SceneUtils.FindChild(Object, name) ?? Object)];
        leftMarks = [.. LeftPlaces.Select(name => SceneUtils.FindChild(Object, name) ?? Object)];

        eye = Object.GetInParents<AimController>() is { } aimer ? aimer.Object.GetInChildren<Engine.Rendering.Camera>(inactive: true)?.Object ?? aimer.Object : Object.Parent ?? Object;
        if (sight)
            sightPlace = Object.ToLocal(sight.Position);
        looked = LookNow();
    }

    public void Kick() => kickSpeed += new Vector3(World.Current.Dice.Range(-0.3f, 0.3f) * Recoil.Y, Recoil.X, Recoil.Y) * 36;

    protected override void LateTick()
    {
        float delta = Time.Delta, follow = isPlaced ? 1 - MathF.Exp(-FollowRate * delta) : 1;
        isPlaced = true;
        aim += (Aim - aim) * follow;
        place += (Shift - place) * follow;
        turn += (Tilt - turn) * follow;
        kickSpeed += (-kick * 210 - kickSpeed * 19) * delta;
        kick += kickSpeed * delta;
        Lag(delta);

        float breath = MathF.Sin(Time.Now * 1.9f), loose = 1 - aim * 0.85f;
        Vector3 atSight = new Vector3(0, 0, EyeRelief) - sightPlace;
        Vector3 at = Vector3.Lerp(RestPlace, atSight, aim) + place + new Vector3(lag.X * -0.0012f, breath * 0.0022f * loose + lag.Y * 0.0012f, -kick.Y);
        Vector3 euler = RestTurn * (1 - aim) + turn + new Vector3(lag.Y + breath * 0.35f * loose - kick.Z, lag.X + kick.X, lag.X * 0.5f + kick.X * 0.5f);
        Object.SetPose(eye.ToWorld(at * UnitsPerMetre), Quaternion.Normalize(eye.Rotation * Angles.FromEuler(euler)));
    }

    /// <summary>A heavy thing is late when the eye turns, and swings on when it stops.</summary>
    private void Lag(float delta)
    {
        Vector2 now = LookNow(), turned = new(Angles.Signed(now.X - looked.X), Angles.Signed(now.Y - looked.Y));
        looked = now;
        lag = Vector2.Clamp(lag - turned * 0.35f, new Vector2(-MostLag), new Vector2(MostLag));
        lag *= MathF.Exp(-6 * delta);
    }

    private static Matrix4x4 Between(SceneObject[] marks, float at)
    {
        if (marks.Length == 0)
            return Matrix4x4.Identity;
        int first = Math.Clamp((int)at, 0, marks.Length - 1), next = Math.Min(first + 1, marks.Length - 1);
        float share = Math.Clamp(at - first, 0, 1);
        share = share * share * (3 - 2 * share);
        Matrix4x4 mixed = Matrix4x4.CreateFromQuaternion(Quaternion.Slerp(marks[first].Rotation, marks[next].Rotation, share));
        mixed.Translation = Vector3.Lerp(marks[first].Position, marks[next].Position, share);
        return mixed;
    }

    private Vector2 LookNow()
    {
        Vector3 euler = eye.Euler;
        return new Vector2(euler.Y, euler.X);
    }
}
