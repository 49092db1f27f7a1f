using System.Numerics;
using Windage.Engine.Ui;

namespace Windage.Engine.Scene;

public sealed partial class SceneObject
{
    private Vector3 localPosition;
    private Quaternion localRotation = Quaternion.Identity;
    private Vector3 localScale = Vector3.One;
    private Matrix4x4 matrix = Matrix4x4.Identity;
    private bool moved = true;
    private IPoseSource? mount;
    private int mountIndex;

    /// <summary>Counts changes of the world pose, so that others can tell cheaply whether it moved.</summary>
    [Hidden] public int PoseVersion { get; private set; }

    /// <summary>The world pose has changed. Listeners only take note: it changes many times a frame.</summary>
    internal event Action? Moved;

    /// <summary>The interface rectangle, when this object has one: it owns the local position then.</summary>
    [Hidden] public UiRect? Rect { get; internal set; }

    internal UiRect GetOrAddRect() => Rect ?? Add<UiRect>();

    public Vector3 LocalPosition
    {
        get => localPosition;
        set
        {
            if (localPosition == value)
                return;
            localPosition = value;
            Rect?.PositionWasSet();
            MarkMoved();
        }
    }

    public Quaternion LocalRotation
    {
        get => localRotation;
        set
        {
            if (localRotation == value)
                return;
            localRotation = value;
            MarkMoved();
        }
    }

    public Vector3 LocalScale
    {
        get => localScale;
        set
        {
            if (localScale == value)
                return;
            localScale = value;
            MarkMoved();
        }
    }

    /// <summary>Degrees, applied roll, pitch, yaw; read back as 0 to 360.</summary>
    public Vector3 LocalEuler
    {
        get => Angles.ToEuler(localRotation);
        set => LocalRotation = Angles.FromEuler(value);
    }

    public Vector3 Position
    {
        get => Matrix.Translation;
        set => LocalPosition = HasFrame ? Vector3.Transform(value, Invert(Frame)) : value;
    }

    public Quaternion Rotation
    {
        get => HasFrame ? Quaternion.Normalize(FrameRotation * localRotation) : localRotation;
        set => LocalRotation = HasFrame ? Quaternion.Normalize(Quaternion.Inverse(FrameRotation) * value) : value;
    }

    public Vector3 Euler
    {
        get => Angles.ToEuler(Rotation);
        set => Rotation = Angles.FromEuler(value);
    }

    /// <summary>The scale in the world; exact as long as no turned object below a stretched one is asked.</summary>
    public Vector3 LossyScale
    {
        get => Parent ? Parent.LossyScale * localScale : localScale;
        set
        {
            Vector3 parent = Parent ? Parent.LossyScale : Vector3.One;
            LocalScale = new Vector3(Over(value.X, parent.X), Over(value.Y, parent.Y), Over(value.Z, parent.Z));
            static float Over(float a, float b) => b == 0 ? a : a / b;
        }
    }

    /// <summary>From this object's space to the world's, for row vectors.</summary>
    public Matrix4x4 Matrix
    {
        get
        {
            if (moved)
            {
                matrix = Matrix4x4.CreateScale(localScale) * Matrix4x4.CreateFromQuaternion(localRotation);
                matrix.Translation = localPosition;
                if (HasFrame)
                    matrix *= Frame;
                moved = false;
            }
            return matrix;
        }
    }

    [Hidden] public Matrix4x4 InverseMatrix => Invert(Matrix);

    [Hidden]
    public Vector3 Forward
    {
        get => Vector3.Transform(Vector3.UnitZ, Rotation);
        set => Rotation = Angles.Look(value);
    }

    [Hidden] public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);
    [Hidden] public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    public Vector3 ToWorld(Vector3 localPoint) => Vector3.Transform(localPoint, Matrix);
    public Vector3 ToLocal(Vector3 worldPoint) => Vector3.Transform(worldPoint, InverseMatrix);
    public Vector3 DirectionToWorld(Vector3 localDirection) => Vector3.Transform(localDirection, Rotation);
    public Vector3 DirectionToLocal(Vector3 worldDirection) => Vector3.Transform(worldDirection, Quaternion.Inverse(Rotation));

    public void SetPose(Vector3 position, Quaternion rotation)
    {
        Position = position;
        Rotation = rotation;
    }

    public void SetLocalPose(Vector3 position, Quaternion rotation)
    {
        LocalPosition = position;
        LocalRotation = rotation;
    }

    /// <summary>Moves along its own axes.</summary>
    public void Translate(Vector3 own) => Position += DirectionToWorld(own);

    /// <summary>Turns about its own axes by these degrees.</summary>
    public void Rotate(Vector3 euler) => LocalRotation = Quaternion.Normalize(localRotation * Angles.FromEuler(euler));

    public void LookAt(Vector3 point)
    {
        Vector3 way = point - Position;
        if (way.LengthSquared() > 1e-12f)
            Rotation = Angles.Look(way);
    }

    /// <summary>Lets a bone (or another pose kept outside the tree) carry this object within its parent.</summary>
    public void MountOn(IPoseSource? source, int index = 0)
    {
        mount = source;
        mountIndex = index;
        MarkMoved();
    }

    /// <summary>The bone of that source that carries this object; −1 for none.</summary>
    internal int BoneOf(IPoseSource source) => ReferenceEquals(mount, source) ? mountIndex : -1;

    private bool HasFrame => Parent is not null || mount is not null;

    private Matrix4x4 Frame
    {
        get
        {
            Matrix4x4 parent = Parent is null ? Matrix4x4.Identity : Parent.Matrix;
            return mount is null ? parent : mount.MountPose(mountIndex) * parent;
        }
    }

    private Quaternion FrameRotation
    {
        get
        {
            Quaternion parent = Parent is null ? Quaternion.Identity : Parent.Rotation;
            return mount is null ? parent : parent * Angles.RotationOf(mount.MountPose(mountIndex));
        }
    }

    /// <summary>Tells this object and all below it that their place in the world has to be worked out again.</summary>
    public void MarkMoved()
    {
        moved = true;
        PoseVersion++;
        Moved?.Invoke();
        foreach (SceneObject child in children)
            child.MarkMoved();
    }

    /// <summary>Sets the local position on behalf of the layout, which already knows.</summary>
    internal void PlaceByLayout(Vector3 position)
    {
        if (localPosition == position)
            return;
        localPosition = position;
        MarkMoved();
    }

    private static Matrix4x4 Invert(in Matrix4x4 m) => Matrix4x4.Invert(m, out Matrix4x4 inverse) ? inverse : Matrix4x4.Identity;
}

/// <summary>Poses kept outside the tree, such as a skeleton's bones, in the space of the object that has them.</summary>
public interface IPoseSource
{
    Matrix4x4 MountPose(int index);
}
