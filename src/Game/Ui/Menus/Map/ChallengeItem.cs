/*
 * Draws one tile of the level map and handles taps on it. ConfigureCellData stores the data, works
 * out the state for a stage, hunt or classic level, and derives pictures, sizes and medals from
 * it. Taps on open tiles go through the button to OnClick and on to EnterViewPanel, perhaps by way
 * of a rating prompt. Locked tiles have the button switched off, and OnPointerClick tells what
 * must be won first. PlayerProxy and GlobalDataSource supply the progress, and Global.currLevel
 * carries the level being entered.
 */
using System.Globalization;
using Windage.Ui.Menus.Entry;
using Windage.Ui.Menus.Popups;

namespace Windage.Ui.Menus.Map;

/// <summary>A level on the map: whether it is won, due or locked, and what was won there. A tap leads into it, or says what it waits for.</summary>
[Requires(typeof(Button)), Requires(typeof(ClipPlayer))]
public sealed class ChallengeItem : Component, IPointerDown, IPointerUp, IPointerClick
{
    private const int HuntText = 40007, LevelFirstText = 41004, HuntFirstText = 41005;
    private const string UnlockClip = "ButtonUnlockAni";
    private static readonly Vector2 Size = new(88, 96), CurrentSize = new(108, 117);

    /// <summary>
    /// Passed means behind the player, not necessarily won: a hunt that failed is Passed too, and
    /// its medal tells the difference.
    /// </summary>
    private enum State { Passed, Current, Later }

    private StageWrapperData wrapperData = new();
    private State state;

    [Child] public Image Bg { get; set; } = null!;
    [Child] public SceneObject Halo { get; set; } = null!;

    /// <summary>While a finger is on it.</summary>
    [Child] public SceneObject OnClicklight { get; set; } = null!;
    [Child] public Label Text { get; set; } = null!;
    [Child] public Image Icon { get; set; } = null!;

    /// <summary>The stars won, or the crown; for a hunt its medal.</summary>
    [Child] public SceneObject Stars { get; set; } = null!;
    [Child] public SceneObject Crown { get; set; } = null!;
    [Child] public Image medalImage { get; set; } = null!;

    /// <summary>Tells rifle levels, those for shotguns and those against the clock apart.</summary>
    [Child] public Image levelInfoImg { get; set; } = null!;

    /// <summary>The animal that a classic level is known for.</summary>
    [Child] public Image levelIcon { get; set; } = null!;
    [Child("Name/Text")] public Label levelIDText { get; set; } = null!;

    public Sprite? btn_Pass { get; set; }
    public Sprite? btn_curr { get; set; }
    public Sprite? btn_later { get; set; }

    /// <summary>Grounds of hunts: to be played, won, lost.</summary>
    public Sprite? btn_laterAnimal { get; set; }
    public Sprite? btn_PassAnimal { get; set; }
    public Sprite? btn_FailAnimal { get; set; }
    public Sprite? star { get; set; }
    public Sprite? starOff { get; set; }
    public Sprite? locked { get; set; }
    public Sprite? medal_have { get; set; }
    public Sprite? medal_no { get; set; }
    public Sprite? weapon_common { get; set; }
    public Sprite? weapon_sprayer { get; set; }
    public Sprite? weapon_time { get; set; }

    /// <summary>A weapon's stage.</summary>
    public Sprite? gun_normal { get; set; }

    [Hidden] public int id { get; private set; }

    private bool IsTimed => wrapperData.challengeData?.ConstraintType == (int)Enum_ConstraintType.Time;

    protected override void OnStart() => Require<Button>().Clicked += OnClick;

    /// <summary>
    /// The fields are set first because the state and medal helpers read them, and IsNews comes
    /// last because it reads Halo. Parts are switched both on and off, so the tile can be given
    /// other data later.
    /// </summary>
    public void ConfigureCellData(StageWrapperData data)
    {
        (wrapperData, id) = (data, data.ID);
        bool isStage = data.challengeData is null, isAnimal = data.IsAnimal;
        state = isStage ? StageState() : isAnimal ? AnimalState() : ClassicState();
        // OnClick doesn't test for Later itself; it relies on the button being off.
        Require<Button>().Interactable = state != State.Later;
        // A stage has no challenge row, so no medal is looked up for it.
        ShootPhase medal = isStage ? ShootPhase.None : PlayerProxy.Instance.getMedal(id);
        // Later outranks the kind of level. Stages always have medal None here, and so share the
        // ground of hunts still to be played.
        Bg.Sprite = state == State.Later ? btn_later : isStage || isAnimal ? HuntGround(medal) : state == State.Current ? btn_curr : btn_Pass;
        Halo.Active = state == State.Current && !isAnimal && !isStage;
        Object.Rect!.SizeDelta = Halo.Active ? CurrentSize : Size;

        string animal = data.level?.AnimalIcon ?? "";
        Icon.Object.Active = state == State.Later || isAnimal || isStage;
        // The lock comes first, then the weapon. A hunt that names no animal gets the deer; for an
        // open classic level the picture is set but hidden, and the number shows instead.
        Icon.Sprite = state == State.Later ? locked : isStage ? gun_normal : AnimalPicture(animal.Length > 0 ? animal : "deer");
        Text.Object.Active = !Icon.Object.Active;
        Text.SetNumber(data.level?.realID ?? 0);
        levelIDText.Object.Parent!.Active = isAnimal;
        levelIDText.Text = $"{Texts.GetLanguage(HuntText)} {data.level?.realID}";
        levelIcon.Object.Active = animal.Length > 0 && !isAnimal;
        levelIcon.Sprite = levelIcon.Object.Active ? AnimalPicture(animal) : null;
        SetLevelType();
        ShowMedal(medal);
        if (IsNews)
            Require<ClipPlayer>().Play(UnlockClip);

        static Sprite? AnimalPicture(string key) => Resources.Load<Sprite>($"AnimalIcon/{key}");
    }

    /// <summary>The level that has just been won, or the next one for a player who comes from elsewhere.</summary>
    private bool IsNews
    {
        get
        {
            // With 12 levels won, tile 12 plays the clip if currLevel is 13, and tile 13 plays it
            // if currLevel is 0. The second case goes by Halo, which leaves out hunts and stages.
            int won = PlayerProxy.Instance.maxlevel;
            return state == State.Passed ? id == won && Global.currLevel == won + 1 : Halo.Active && Global.currLevel == 0;
        }
    }

    /// <summary>
    /// A stage is never Current: it opens as soon as the level it is inserted after has been won.
    /// </summary>
    private State StageState() => PlayerProxy.Instance.maxlevel >= wrapperData.stageInsertIndex ? State.Passed : State.Later;

    private State ClassicState() => PlayerProxy.Instance.maxlevel switch
    {
        var won when id <= won => State.Passed,
        var won when id == won + 1 => State.Current,
        _ => State.Later,
    };

    private State AnimalState()
    {
        // Hunts are done in order of id. The one at NextHunt is Current only once enough classic
        // levels are won; until then it is Later, while earlier hunts stay Passed.
        int reach = GlobalDataSource.NextHunt;
        return id < reach ? State.Passed : id == reach && PlayerProxy.Instance.maxlevel >= GlobalDataSource.Instance.minAnimalOpenLevel ? State.Current : State.Later;
    }

    private Sprite? HuntGround(ShootPhase medal) => medal switch { ShootPhase.None => btn_laterAnimal, ShootPhase.Fail => btn_FailAnimal, _ => btn_PassAnimal };

    private void SetLevelType()
    {
        // The clock outranks the weapon. Without level data the cast gives null, which falls to
        // the last case and hides the image.
        levelInfoImg.Sprite = IsTimed ? weapon_time : (WeaponType?)wrapperData.level?.fittedWeapon switch
        {
            WeaponType.Shotgun_Range => weapon_sprayer, WeaponType.Riflt_Range => weapon_common, _ => null,
        };
        levelInfoImg.Object.Active = !wrapperData.IsAnimal && levelInfoImg.Sprite is not null;
    }

    private void ShowMedal(ShootPhase medal)
    {
        bool isAnimal = wrapperData.IsAnimal;
        // A level against the clock is played once: missing stars would ask for another try.
        bool showsStars = !isAnimal && !IsTimed;
        // A failed hunt still shows a medal image, with the medal_no picture; a hunt without a
        // result shows none.
        medalImage.Object.Active = isAnimal && medal != ShootPhase.None;
        medalImage.Sprite = medal >= ShootPhase.Copper ? medal_have : medal_no;
        Stars.Active = showsStars && medal is >= ShootPhase.Copper and < ShootPhase.Crown;
        Crown.Active = showsStars && medal == ShootPhase.Crown;
        // A medal whose value is 3 lights the stars at 0 and 1, and the rest get starOff.
        for (int i = 0; i < Stars.ChildCount; i++)
            Stars.Child(i).Require<Image>().Sprite = i < (int)medal - 1 ? star : starOff;
    }

    /// <summary>Levels against the clock are played once. At some others the player is asked for a rating first.</summary>
    public void OnClick()
    {
        UIManager.CancelCurrRoutine();
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        // Stages skip the rating. Where the prompt opens, it receives OnLevelEnter to call; where
        // Open returns null, the level is entered directly, so a missing prompt can't block the
        // way.
        if (IsTimed && state == State.Passed)
            AlertTips.ShowTips(Texts.Say(GlobalConstans.TimerLevelPassTip));
        else if (id == 0 || id != Global.assessmentLevel || ToEvaluate.Open(OnLevelEnter) is null)
            OnLevelEnter();
    }

    public void OnLevelEnter()
    {
        // A stage has no level number of its own and leaves currLevel as it was.
        if (id != 0)
            Global.currLevel = id;
        EnterViewPanel.Enter(wrapperData);
    }

    /// <summary>What has to be won before.</summary>
    private string WhatComesFirst()
    {
        int opens = GlobalDataSource.Instance.minAnimalOpenLevel;
        // A hunt can wait for two things, and the classic level is named first. If hunts open at
        // level 10, a player with 7 won is told level 10; with 12 won, the hunt whose realID is 4
        // names hunt 3. A classic level names the one before it, a stage its insert index.
        bool waitsForLevel = !wrapperData.IsAnimal || PlayerProxy.Instance.maxlevel < opens;
        int before = id == 0 ? wrapperData.stageInsertIndex : !wrapperData.IsAnimal ? id - 1 : waitsForLevel ? opens : wrapperData.level!.realID - 1;
        return string.Format(CultureInfo.InvariantCulture, Texts.GetLanguage(waitsForLevel ? LevelFirstText : HuntFirstText), before);
    }

    void IPointerClick.OnPointerClick(in Pointer pointer)
    {
        if (state == State.Later)
            AlertTips.ShowTips(WhatComesFirst());
    }

    void IPointerDown.OnPointerDown(in Pointer pointer) => Press(1.05f);
    void IPointerUp.OnPointerUp(in Pointer pointer) => Press(1);

    private void Press(float scale)
    {
        Object.LocalScale = new Vector3(scale);
        // A locked tile still grows under the finger but doesn't light up. Release passes 1, which
        // restores the scale and puts the light out.
        OnClicklight.Active = scale > 1 && state != State.Later;
    }
}
