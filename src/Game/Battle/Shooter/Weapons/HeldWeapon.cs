namespace Windage.Battle.Shooter.Weapons;

/// <summary>
/// Gives a weapon weight: clips say where it is to be, it follows with some delay, lags behind the turning eye, rises with each breath and
/// jumps with the shot. Lengths are in metres, seen from the eye.
/// </summary>
public sealed class HeldWeapon : Component
{
    private const float UnitsPerMetre = 5, FollowRate = 22, MostLag = 7;

    /// <summary>No shot throws the sight nearer to the eye: from inside a scope one sees a grey wall.</summary>
    private const float NearestSight = 0.05f;

    private SceneObject? eye;
    private Vector3 sightPlace, place, turn, kick, kickSpeed;
    private Vector2 lag, looked;
    private float aim;
    private bool isPlaced;

    /// <summary>How it lies in the hands at rest.</summary>
    public Vector3 RestPlace { get; set; } = new(0.11f, -0.19f, 0.36f);
    public Vector3 RestTurn { get; set; } = new(-4, -7, 4);

    /// <summary>Where the model's sight is when the player aims.</summary>
    public Vector3 AimPlace { get; set; } = new(0, 0, 0.09f);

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

    /// <summary>Marks of the model that the hands go to.</summary>
    public string[] RightPlaces { get; set; } = ["grip_r"];
    public string[] LeftPlaces { get; set; } = ["grip_l"];

    /// <summary>Where the hands are, in the space that this matrix leads to.</summary>
    public Matrix4x4 RightHand(in Matrix4x4 space) => Between(rightMarks, Right, body.Object.Matrix * space);
    public Matrix4x4 LeftHand(in Matrix4x4 space) => Between(leftMarks, Left, body.Object.Matrix * space);

    private ModelRenderer body = null!;
    private int[] rightMarks = [], leftMarks = [];

    protected override void OnCreated()
    {
        body = Object.GetInChildren<ModelRenderer>(inactive: true)!;
        (rightMarks, leftMarks) = (Marks(RightPlaces), Marks(LeftPlaces));
        sightPlace = body.MountPose(body.BoneIndex("sight")).Translation;

        // A hand stays where it is when the weapon has no such place.
        int[] Marks(string[] names)
        {
            int[] found = new int[names.Length];
            for (int i = 0; i < names.Length; i++)
                found[i] = body.BoneIndex(names[i]) is >= 0 and var bone ? bone : i > 0 ? found[i - 1] : 0;
            return found;
        }
    }

    /// <summary>A weapon may lie about for some frames before somebody takes it.</summary>
    private bool IsHeld()
    {
        if (eye)
            return true;
        if (Object.GetInParents<AimController>() is not { } aimer)
            return false;
        eye = aimer.Object.GetInChildren<Camera>(inactive: true)?.Object ?? aimer.Object;
        looked = LookNow(eye);
        return true;
    }

    public void Kick() => kickSpeed += new Vector3(World.Current.Dice.Range(-0.3f, 0.3f) * Recoil.Y, Recoil.X, Recoil.Y) * 36;

    protected override void LateTick()
    {
        if (!IsHeld())
            return;
        float delta = Time.Delta, follow = isPlaced ? 1 - MathF.Exp(-FollowRate * delta) : 1;
        isPlaced = true;
        aim += (Aim - aim) * follow;
        place += (Shift - place) * follow;
        turn += (Tilt - turn) * follow;
        kickSpeed += (-kick * 210 - kickSpeed * 19) * delta;
        kick += kickSpeed * delta;
        Lag(delta);

        float breath = MathF.Sin(Time.Now * 1.9f), loose = 1 - aim * 0.85f;
        Vector3 at = Vector3.Lerp(RestPlace, AimPlace - sightPlace, aim) + place + new Vector3(lag.X * -0.0012f, breath * 0.0022f * loose + lag.Y * 0.0012f, 0);
        at.Z -= Math.Min(kick.Y, Math.Max(at.Z + sightPlace.Z - NearestSight, 0));
        Vector3 euler = RestTurn * (1 - aim) + turn + new Vector3(lag.Y + breath * 0.35f * loose - kick.Z, lag.X + kick.X, lag.X * 0.5f + kick.X * 0.5f);
        // In the left hand all is mirrored.
        if (Object.LossyScale.X < 0)
            at.X = -at.X;
        Object.SetPose(eye!.ToWorld(at * UnitsPerMetre), Quaternion.Normalize(eye.Rotation * Angles.FromEuler(euler)));
    }

    /// <summary>A heavy thing is late when the eye turns, and swings on when it stops.</summary>
    private void Lag(float delta)
    {
        Vector2 now = LookNow(eye!), turned = new(Angles.Signed(now.X - looked.X), Angles.Signed(now.Y - looked.Y));
        looked = now;
        lag = Vector2.Clamp(lag - turned * 0.35f, new Vector2(-MostLag), new Vector2(MostLag));
        lag *= MathF.Exp(-6 * delta);
    }

    private Matrix4x4 Between(int[] marks, float at, in Matrix4x4 space)
    {
        int first = Math.Clamp((int)at, 0, marks.Length - 1), next = Math.Min(first + 1, marks.Length - 1);
        Matrix4x4 from = body.MountPose(marks[first]) * space, to = body.MountPose(marks[next]) * space;
        float share = Math.Clamp(at - first, 0, 1);
        share = share * share * (3 - 2 * share);
        Matrix4x4 mixed = Matrix4x4.CreateFromQuaternion(Quaternion.Slerp(Angles.RotationOf(from), Angles.RotationOf(to), share));
        mixed.Translation = Vector3.Lerp(from.Translation, to.Translation, share);
        return mixed;
    }

    private static Vector2 LookNow(SceneObject eye)
    {
        Vector3 euler = eye.Euler;
        return new Vector2(euler.Y, euler.X);
    }
}
