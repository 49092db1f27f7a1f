/*
 * Holds the parts and the message handlers that battle panels share, fed from BattleDataSource.
 * Init finds the parts, some by paths that a derived panel gives, and ends with MessageSet; from
 * then on the handlers copy the battle's present values to the screen. OnEnter lays out the
 * bullets, and OnExit hides the name, circle and cancel button and drops the settlement callback,
 * so overrides have to call the base versions. The scope overlay is made when it is first wanted.
 */
namespace Windage.Ui.Hud;

/// <summary>What the main panels of all battles have: the menu, the bullets, the button that takes the weapon down, and what the crosshair rests on.</summary>
public abstract class BattlePanel : UISubController
{
    private SceneObject mCancelBtn = null!, s_nameRoot = null!, s_circle = null!, s_quasimirrorPoint = null!;
    private Label s_nameText = null!, s_scoreText = null!;
    private QuasimirrorClass? s_quasimirrorClass;
    /// <summary>
    /// The kind of row the column shows now. ShowBullets compares it with the battle to see when
    /// the column must be rebuilt.
    /// </summary>
    private bool isPistolShown;

    protected BulletShowClass s_bulletShowClass { get; private set; } = null!;
    protected static BattleDataSource Battle => BattleDataSource.Instance;

    public sealed override UILayer layer => UILayer.Noraml;

    protected abstract string MenuPath { get; }
    protected abstract string BulletsPath { get; }

    /// <summary>Where the bullets that are left fly after the battle.</summary>
    protected virtual SceneObject? BulletTarget => null;

    public override void Init(SceneObject root)
    {
        base.Init(root);
        Button mMenuBtn = root[MenuPath].Require<Button>();
        // Keeps a click from being handled twice, should Init meet the same button again.
        mMenuBtn.RemoveListeners();
        mMenuBtn.Clicked += OnClickMenuBtn;
        (mCancelBtn, s_nameRoot, s_circle, s_quasimirrorPoint) = (root["CancelBtn"], root["Name"], root["Circle"], root["Quasi-mirrorPoint"]);
        (s_nameText, s_scoreText) = (s_nameRoot["Text"].Require<Label>(), s_nameRoot["Score"].Require<Label>());
        // BulletTarget is read here, once, so a derived panel must have it ready before it calls
        // base.Init.
        s_bulletShowClass = new BulletShowClass(root[BulletsPath], BulletTarget);
        // An override of MessageSet runs here, before the fields that a derived Init sets after
        // base.Init.
        MessageSet();
    }

    /// <summary>What the battle tells it.</summary>
    protected virtual void MessageSet()
    {
        AddMessage(UIMessageContent.UpdateBattleButtle, () => ShowBullets(isplayAnimation: true));
        AddMessage(UIMessageContent.OpenCancelBtn, () => IsShowCancel(true));
        AddMessage(UIMessageContent.CloseCancelBtn, () => IsShowCancel(false));
        AddMessage(UIMessageContent.UpdateObjectName, SetName);
        AddMessage(UIMessageContent.UpdateShowCircle, UpdateShowCircle);
        AddMessage<bool>(UIMessageContent.SetScopeImage, SetScopeImage);
    }

    private static void OnClickMenuBtn()
    {
        AppFacade.Instance.SendNotification(EventsEnum.QUIT);
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
    }

    private void IsShowCancel(bool isShow) => mCancelBtn.Active = isShow;

    protected override void OnEnter()
    {
        ShowBullets(isplayAnimation: false);
        mCancelBtn.Rect!.FetchPictures();
    }

    /// <summary>A pistol that was taken along has a row of its own, until the bullets that are left are counted.</summary>
    protected void ShowBullets(bool isplayAnimation, bool isOver = false)
    {
        int? rounds = isOver ? null : Battle.pistolRounds;
        if (isPistolShown != rounds.HasValue)
        {
            (isPistolShown, isplayAnimation) = (rounds.HasValue, false);
            s_bulletShowClass.Destroy();
            // Fills the new column to its first count, so that the backgrounds are laid out; the
            // call below then takes off the pictures of shots already fired. A weapon that began
            // with 6 and has 4 left, all loaded, gets 6 backgrounds and 4 pictures. The animation
            // is off by now, or the surplus would leave like shots.
            s_bulletShowClass.SetBullet(rounds ?? Battle.curPlayer?.initedArrowCnt ?? 0, false);
        }
        s_bulletShowClass.SetBullet(rounds ?? Battle.remainingBulletCount, isplayAnimation, Battle.loadedBulletCount);
    }

    protected override void OnExit()
    {
        Battle.settlementBullet = null;
        s_nameRoot.Active = false;
        s_circle.Active = false;
        IsShowCancel(false);
    }

    protected override void Destroy()
    {
        base.Destroy();
        s_bulletShowClass.Destroy();
        s_quasimirrorClass?.Destroy();
    }

    private void SetName()
    {
        s_nameRoot.Active = Battle.lookObjectName.Length > 0;
        (s_nameText.Text, s_scoreText.Text) = (Battle.lookObjectName, Battle.lookObjectScore);
    }

    private void UpdateShowCircle()
    {
        s_circle.Active = Battle.circleActive;
        if (Battle.circleActive)
            (s_circle.Position, s_circle.LocalScale) = (Battle.circlePosition, new Vector3(Battle.circleScale));
    }

    /// <summary>
    /// If no overlay could be made the field stays null, so the next show tries again and hiding
    /// does nothing.
    /// </summary>
    protected virtual void SetScopeImage(bool isShow)
    {
        if (isShow)
            (s_quasimirrorClass ??= CreatQuasimirrorClass())?.Enter();
        else
            s_quasimirrorClass?.Exit();
    }

    private QuasimirrorClass? CreatQuasimirrorClass()
    {
        if (Items.Take(UITag.Quasimirror, s_quasimirrorPoint) is not { } made)
            return null;
        // Clearing the field makes the next show build a new overlay instead of entering one that
        // was destroyed.
        QuasimirrorClass overlay = new(made) { onDestroyAction = () => s_quasimirrorClass = null };
        overlay.SetTransform(s_quasimirrorPoint);
        return overlay;
    }
}
