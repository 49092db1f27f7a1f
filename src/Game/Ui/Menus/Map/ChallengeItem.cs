using System.Numerics;
using Windage.Engine.Animation;
using Windage.Engine.Assets;
using Windage.Engine.Ui;
using Windage.Ui.Menus.Popups;

namespace Windage.Ui.Menus.Map;

/// <summary>A level on the map: whether it is won, due or locked, and what was won there. A tap leads into it.</summary>
[Requires(typeof(Button)), Requires(typeof(ClipPlayer))]
public sealed class ChallengeItem : Component, IPointerDown, IPointerUp
{
    private const int HuntText = 40007, FirstAnimalLevel = 10001;
    private const string UnlockClip = "ButtonUnlockAni";
    private static readonly Vector2 Size = new(88, 96), CurrentSize = new(108, 117);

    private enum State { Passed, Current, Later }

    private bool isOver;

    [Child] public Image Bg { get; set; } = null!;
    [Child] public SceneObject Halo { get; set; } = null!;
    [Child] public Label Text { get; set; } = null!;
    [Child] public Image Icon { get; set; } = null!;

    /// <summary>The stars won, or the crown.</summary>
    [Child] public SceneObject Stars { get; set; } = null!;
    [Child] public SceneObject Crown { get; set; } = null!;

    /// <summary>Marks levels for shotguns and those against the clock.</summary>
    [Child] public Image levelInfoImg { get; set; } = null!;
    [Child("Name/Text")] public Label levelIDText { get; set; } = null!;

    public Sprite? btn_Pass { get; set; }
    public Sprite? btn_curr { get; set; }
    public Sprite? btn_later { get; set; }
    public Sprite? btn_Animal { get; set; }
    public Sprite? star { get; set; }
    public Sprite? starOff { get; set; }
    public Sprite? locked { get; set; }
    public Sprite? weapon_sprayer { get; set; }
    public Sprite? weapon_time { get; set; }

    [Hidden] public int id { get; private set; }

    protected override void OnStart() => Require<Button>().Clicked += OnClick;

    public void ConfigureCellData(StageWrapperData data)
    {
        id = data.challengeData.ID;
        bool isTimed = data.challengeData.ConstraintType == (int)Enum_ConstraintType.Time;
        State state = data.IsAnimal ? AnimalState() : ClassicState();
        isOver = isTimed && state == State.Passed;
        Require<Button>().Interactable = state != State.Later;
        Bg.Sprite = state == State.Later ? btn_later : data.IsAnimal ? btn_Animal : state == State.Current ? btn_curr : btn_Pass;
        Halo.Active = state == State.Current && !data.IsAnimal;
        Object.Rect!.SizeDelta = Halo.Active ? CurrentSize : Size;

        Icon.Object.Active = state == State.Later || data.IsAnimal;
        Icon.Sprite = state == State.Later ? locked : Resources.Load<Sprite>($"AnimalIcon/{(data.level.AnimalIcon.Length > 0 ? data.level.AnimalIcon : "deer")}");
        Text.Object.Active = !Icon.Object.Active;
        Text.SetNumber(data.level.realID);
        levelIDText.Object.Parent!.Active = data.IsAnimal;
        levelIDText.Text = $"{Texts.GetLanguage(HuntText).TrimEnd()} {data.level.realID}";
        SetLevelType(data, isTimed);
        ShowMedal(state == State.Passed ? PlayerProxy.Instance.getMedal(id) : ShootPhase.None);
        if (Halo.Active)
            Require<ClipPlayer>().Play(UnlockClip);
    }

    private State ClassicState() => PlayerProxy.Instance.maxlevel switch
    {
        var won when id <= won => State.Passed,
        var won when id == won + 1 => State.Current,
        _ => State.Later,
    };

    private State AnimalState()
    {
        PlayerProxy player = PlayerProxy.Instance;
        int reach = player.maxlevelAnimal == 0 ? FirstAnimalLevel : player.maxlevelAnimal + 1;
        return id < reach ? State.Passed : id == reach && player.maxlevel >= GlobalDataSource.Instance.minAnimalOpenLevel ? State.Current : State.Later;
    }

    private void SetLevelType(StageWrapperData data, bool isTimed)
    {
        levelInfoImg.Sprite = isTimed ? weapon_time : (WeaponType)data.level.fittedWeapon == WeaponType.Shotgun_Range ? weapon_sprayer : null;
        levelInfoImg.Object.Active = !data.IsAnimal && levelInfoImg.Sprite is not null;
    }

    private void ShowMedal(ShootPhase medal)
    {
        Stars.Active = medal is >= ShootPhase.Copper and < ShootPhase.Crown;
        Crown.Active = medal == ShootPhase.Crown;
        for (int i = 0; i < Stars.ChildCount; i++)
            Stars.Child(i).Require<Image>().Sprite = i < (int)medal - 1 ? star : starOff;
    }

    /// <summary>Levels against the clock are played once. At some others the player is asked for a rating first.</summary>
    public void OnClick()
    {
        UIManager.CancelCurrRoutine();
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        if (isOver)
            AlertTips.ShowTips(GlobalConstans.TimerLevelPassTip);
        else if (id != Global.assessmentLevel || ToEvaluate.Open(OnLevelEnter) is null)
            OnLevelEnter();
    }

    public void OnLevelEnter()
    {
        Global.currLevel = id;
        GlobalDataSource.Instance.EnterLevel(id);
    }

    void IPointerDown.OnPointerDown(in Pointer pointer) => Object.LocalScale = new Vector3(1.05f);
    void IPointerUp.OnPointerUp(in Pointer pointer) => Object.LocalScale = Vector3.One;
}
