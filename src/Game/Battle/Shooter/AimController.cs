using Windage.Engine.Input;

namespace Windage.Battle.Shooter;

/// <summary>Turns the finger into aim. What lies beyond the free range of the aim turns the whole view, until that has come to its end too.</summary>
public sealed partial class AimController : Component
{
    public enum State { BEGIN_TOUCH, END_TOUCH }

    public const float JoystickSensitivity_no_sniper = 0.04f, JoystickSensitivity_sniper_max = 0.03f, JoystickSensitivity_sniper_min = 0.02f;

    /// <summary>Degrees a tick for a pixel at sensitivity 1.</summary>
    private const float DegreesPerPixel = 0.05f;
    private const int FirstRifle = 1;

    /// <summary>The cosine of a lean that nobody sees.</summary>
    private const float Upright = 0.9999f;

    public static readonly PerGame<float> JoystickSensitivity = new(JoystickSensitivity_sniper_max);

    private FloatRange freeX, freeY, m_ClampAngleX = new(-10, 10), m_ClampAngleY = new(-20, 20);
    private BattlePlayerInfo? curPlayer;
    private Quaternion aimBefore, viewBefore;

    /// <summary>Turns within the free range; the eye and what the player holds hang on it.</summary>
    public SceneObject m_aimTrans { get; set; } = null!;

    /// <summary>Turns with what goes beyond; the aim hangs on it.</summary>
    public SceneObject m_parentTrans { get; set; } = null!;
    public Animator? armAnimator { get; set; }

    /// <summary>Where a bullet lies in the right hand.</summary>
    public SceneObject? rightHandleTransform { get; set; }
    [Hidden] public SceneObject? eye { get; set; }
    [Hidden] public SceneObject? scope { get; set; }
    [Hidden] public TargetManager? targetMgr { get; set; }

    /// <summary>Where the finger has landed, in pixels.</summary>
    [Hidden] public Vector2 joystickCenterPos { get; private set; }
    [Hidden] public State m_state { get; private set; } = State.END_TOUCH;

    /// <summary>Degrees that the aim is to stand at within the view.</summary>
    [Hidden] public Vector3 lastRotation { get; private set; }

    /// <summary>The areas are those of the field: how far the view turns up and down, and to the sides.</summary>
    public void Init(FloatRange xRot, FloatRange yRot, BattlePlayerInfo player, float[] verticalArea, float[] horizontalArea)
    {
        curPlayer = player;
        bool isHunt = player.gameType == BattleType.TargetPractice;
        m_ClampAngleX = isHunt && verticalArea is [var up, var down, ..] ? new(up, down) : new(-20, 20);
        m_ClampAngleY = isHunt && horizontalArea is [var left, var right, ..] ? new(left, right) : new(-40, 40);
        if (player.weaponType != WeaponType.Machinegun)
            EventBus.Broadcast("BATTLE_ENTER", this);
        JoystickSensitivity.Value = player.weapon?.id == FirstRifle || player.weaponType.IsShotgun() ? JoystickSensitivity_no_sniper : JoystickSensitivity_sniper_max;
        (freeX, freeY) = (xRot, yRot);
    }

    public void BeginTouch()
    {
        m_state = State.BEGIN_TOUCH;
        lastRotation = m_aimTrans.LocalEuler;
        joystickCenterPos = InputHelper.TouchPos.AsVector2();
        isHeld = false;
        Remember();
    }

    /// <summary>The finger is on its way to give up the shot: that turns nothing.</summary>
    [Hidden] public bool isHeld { get; set; }

    /// <summary>The view before that way began, and back to it.</summary>
    public void Remember() => (aimBefore, viewBefore) = (m_aimTrans.LocalRotation, m_parentTrans.LocalRotation);
    public void GoBack() => (m_aimTrans.LocalRotation, m_parentTrans.LocalRotation) = (aimBefore, viewBefore);

    public void EndTouch()
    {
        m_state = State.END_TOUCH;
        velocity = Vector2.Zero;
        ResetRecoilVelocity();
    }

    /// <summary>Back to where the battle began.</summary>
    public void OnReset()
    {
        (velocity, face) = (Vector2.Zero, null);
        m_aimTrans.LocalRotation = Quaternion.Identity;
        m_parentTrans.LocalRotation = Angles.FromEuler(MagicNum.ShooterInitAngle);
    }

    public Vector3 GetPlayerCenter() => Object.Position;

    /// <summary>A place around him, at most so far to the side and up or down.</summary>
    public Vector3 GetPlayerTargetPos(Vector2 rangeOffset)
    {
        Dice dice = World.Current.Dice;
        return GetPlayerCenter() + new Vector3(dice.Range(-rangeOffset.X, rangeOffset.X), -dice.Range(-rangeOffset.Y, rangeOffset.Y), 0);
    }

    protected override void OnCreated()
    {
        if (!m_aimTrans)
            m_aimTrans = Object;
        if (!m_parentTrans)
            m_parentTrans = Object.Parent!;
    }

    protected override void LateTick()
    {
        Follow();
        KeepLevel();
    }

    /// <summary>The opening leaves him looking down at what is hunted, and who turns on a slope leans over: the horizon would too.</summary>
    private void KeepLevel()
    {
        if (m_parentTrans.Parent is { } rig && rig.Up.Y < Upright)
            m_aimTrans.Rotation = Angles.Look(m_aimTrans.Forward);
    }

    private void Follow()
    {
        if (falling is not null)
            TurnAfterFall();
        if (face is not null)
            TurnToFace();
        if (m_state != State.BEGIN_TOUCH || Touches.Count == 0 || isHeld)
            return;
        Touch finger = Touches.Get(0);
        if (curPlayer is null)
        {
            Turn(Drift(finger.Delta));
        }
        else if (curPlayer.weaponType == WeaponType.Machinegun)
        {
            UpdateRecoil();
            Turn(finger.Delta * GamePredata.Instance.CsGunSensitivity * DegreesPerPixel, mRecoilVelocity);
        }
        else
        {
            // A finger held away from where it landed goes on turning.
            Turn((finger.Position - joystickCenterPos) * JoystickSensitivity * DegreesPerPixel);
        }
    }

    /// <param name="aside">Degrees to the right and up.</param>
    private void Turn(Vector2 aside, Vector3 recoil = default)
    {
        lastRotation += new Vector3(-aside.Y, aside.X, 0) + recoil;
        Vector3 view = CheckRotRange();
        m_aimTrans.LocalRotation = Angles.FromEuler(lastRotation);
        if (curPlayer?.tempWeaponType == TemporaryWeaponType.Grenade)
            EventBus.Broadcast("GRENADE_MOVE_EFFECT", view + lastRotation, m_ClampAngleX.Min + freeX.Min, m_ClampAngleX.Max + freeX.Max);
    }

    /// <summary>Hands what goes beyond the free range to the view; gives the angles of that.</summary>
    private Vector3 CheckRotRange()
    {
        Vector3 view = m_parentTrans.LocalEuler;
        float x = Angles.Signed(lastRotation.X), y = Angles.Signed(lastRotation.Y);
        float insideX = Math.Clamp(x, freeX.Min, freeX.Max), insideY = Math.Clamp(y, freeY.Min, freeY.Max);
        view.X = Math.Clamp(Angles.Signed(view.X) + x - insideX, m_ClampAngleX.Min, m_ClampAngleX.Max);
        view.Y = Math.Clamp(Angles.Signed(view.Y) + y - insideY, m_ClampAngleY.Min, m_ClampAngleY.Max);
        view.Z = 0;
        m_parentTrans.LocalRotation = Angles.FromEuler(view);
        lastRotation = new Vector3(insideX, insideY, lastRotation.Z);
        return view;
    }
}
