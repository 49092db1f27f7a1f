using System.Numerics;

namespace Windage.Engine.Scene;

/// <summary>Degrees and turns: roll about z first, then pitch about x (positive looks down), then yaw about y (positive turns right).</summary>
public static class Angles
{
    public const float ToRadians = MathF.PI / 180;
    public const float ToDegrees = 180 / MathF.PI;

    public static Quaternion FromEuler(Vector3 degrees) => FromEuler(degrees.X, degrees.Y, degrees.Z);

    public static Quaternion FromEuler(float pitch, float yaw, float roll) =>
        Quaternion.CreateFromYawPitchRoll(yaw * ToRadians, pitch * ToRadians, roll * ToRadians);

    public static Vector3 ToEuler(Quaternion q)
    {
        float sine = 2 * (q.W * q.X - q.Y * q.Z);
        float pitch, yaw, roll;
        if (MathF.Abs(sine) > 0.99999f)
        {
            pitch = MathF.CopySign(MathF.PI / 2, sine);
            yaw = MathF.Atan2(2 * (q.W * q.Y - q.X * q.Z), 1 - 2 * (q.Y * q.Y + q.Z * q.Z));
            roll = 0;
        }
        else
        {
            pitch = MathF.Asin(sine);
            yaw = MathF.Atan2(2 * (q.X * q.Z + q.W * q.Y), 1 - 2 * (q.X * q.X + q.Y * q.Y));
            roll = MathF.Atan2(2 * (q.X * q.Y + q.W * q.Z), 1 - 2 * (q.X * q.X + q.Z * q.Z));
        }
        return new Vector3(Wrap(pitch * ToDegrees), Wrap(yaw * ToDegrees), Wrap(roll * ToDegrees));
    }

    /// <summary>Degrees to the right of the z axis, seen from above.</summary>
    public static float Heading(Vector3 way) => MathF.Atan2(way.X, way.Z) * ToDegrees;

    /// <summary>Into 0 up to 360.</summary>
    public static float Wrap(float degrees)
    {
        float wrapped = degrees % 360;
        if (wrapped < 0)
            wrapped += 360;
        return wrapped >= 359.9999f ? 0 : wrapped;
    }

    /// <summary>Into −180 to 180.</summary>
    public static float Signed(float degrees)
    {
        float wrapped = Wrap(degrees);
        return wrapped > 180 ? wrapped - 360 : wrapped;
    }

    /// <summary>The shortest way from one heading to the other, −180 to 180.</summary>
    public static float Between(float from, float to) => Signed(to - from);

    /// <summary>The angle between two directions, 0 to 180.</summary>
    public static float Between(Vector3 a, Vector3 b)
    {
        float length = MathF.Sqrt(a.LengthSquared() * b.LengthSquared());
        return length < 1e-12f ? 0 : MathF.Acos(Math.Clamp(Vector3.Dot(a, b) / length, -1, 1)) * ToDegrees;
    }

    public static float Between(Quaternion a, Quaternion b) =>
        2 * MathF.Acos(Math.Min(MathF.Abs(Quaternion.Dot(a, b)), 1)) * ToDegrees;

    public static Quaternion Look(Vector3 forward) => Look(forward, Vector3.UnitY);

    public static Quaternion Look(Vector3 forward, Vector3 up)
    {
        if (forward.LengthSquared() < 1e-12f)
            return Quaternion.Identity;
        Vector3 z = Vector3.Normalize(forward);
        Vector3 x = Vector3.Cross(up, z);
        if (x.LengthSquared() < 1e-9f)
            x = Vector3.Cross(MathF.Abs(z.Y) > 0.9f ? -Vector3.UnitZ * MathF.Sign(z.Y) : Vector3.UnitY, z);
        x = Vector3.Normalize(x);
        Vector3 y = Vector3.Cross(z, x);
        return Quaternion.CreateFromRotationMatrix(new Matrix4x4(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1));
    }

    public static Quaternion Turn(Vector3 from, Vector3 to)
    {
        Vector3 a = Vector3.Normalize(from), b = Vector3.Normalize(to);
        float dot = Vector3.Dot(a, b);
        if (dot < -0.99999f)
        {
            Vector3 side = MathF.Abs(a.X) < 0.9f ? Vector3.Cross(a, Vector3.UnitX) : Vector3.Cross(a, Vector3.UnitY);
            return Quaternion.CreateFromAxisAngle(Vector3.Normalize(side), MathF.PI);
        }
        return Quaternion.Normalize(new Quaternion(Vector3.Cross(a, b), 1 + dot));
    }

    public static Quaternion TurnTowards(Quaternion from, Quaternion to, float degrees)
    {
        float angle = Between(from, to);
        return angle <= degrees || angle < 1e-4f ? to : Quaternion.Slerp(from, to, degrees / angle);
    }

    /// <summary>The turn inside a matrix, whatever its scale.</summary>
    public static Quaternion RotationOf(in Matrix4x4 m)
    {
        Vector3 z = new(m.M31, m.M32, m.M33), y = new(m.M21, m.M22, m.M23);
        return Look(z, y);
    }
}
