/*
 * Runs the screen of companions: a button for each, the pieces of the one looked at, and her
 * model. OnInitData builds the buttons, and each change of companion goes through OnClickBtn,
 * which refills the slots, sends unseen fragments flying and swaps the model. A landing icon calls
 * MateEquipmentItem.OnReceiveFragment, which broadcasts SET_GAMEMATE_INFO once the piece is full;
 * SetMateInfo then counts again and may make the companion the player's. The field current is an
 * index into mates and stays -1 until a companion is chosen.
 */
using System.Globalization;
using Windage.Engine.Navigation;
using Windage.Ui.Menus.Lobby;
using Windage.Ui.Menus.Pause;
using Windage.Ui.Menus.Popups;
using Windage.Ui.Widgets;

namespace Windage.Modes.Mates;

/// <summary>The companions, one of whom stands on the meadow. New pieces fly to the places that wait for them.</summary>
public sealed class GameMatePanel : Component, IAnswersEscape
{
    public const string SET_GAMEMATE_INFO = "SET_GAMEMATE_INFO";

    private const int ITEM_COUNT = 8, LockedText = 42001;
    private const float FreeMatePiecesY = 210, FlyAfter = 0.3f, FlySeconds = 0.5f, Scatter = 100, Away = 70;
    private const string AppearAni = "GameMatePanelItemAppear", LightAni = "GameMatePanelItemLight";

    private static readonly Color Ready = new(78 / 255f, 1, 120 / 255f), Missing = new(175 / 255f, 175 / 255f, 175 / 255f);

    private readonly List<(SceneObject Button, GameMateDefine Mate)> mates = [];
    private readonly List<MateEquipmentItem> slots = [];
    private readonly List<(SceneObject Icon, MateEquipmentItem Slot)> flying = [];
    private int current = -1;
    private float piecesY;
    private Tween? flyIn;
    private SceneObject? model;

    public Ground field { get; set; } = null!;
    public Camera eye { get; set; } = null!;

    [Child("Top/Back")] public Button Back { get; set; } = null!;
    [Child("Top/Gold/Value")] public UICurrencyTextChange Gold { get; set; } = null!;
    [Child("Top/Points/Value")] public UICurrencyTextChange Points { get; set; } = null!;
    [Child] public SceneObject Buttons { get; set; } = null!;

    /// <summary>The first to the left, the next to the right, then below.</summary>
    [Child] public SceneObject Pieces { get; set; } = null!;

    /// <summary>From where new pieces fly.</summary>
    [Child] public SceneObject ModelPoint { get; set; } = null!;
    [Child("Btn_left")] public Button Left { get; set; } = null!;
    [Child("Btn_right")] public Button Right { get; set; } = null!;
    [Child("Info/Text")] public Label Info { get; set; } = null!;
    [Child] public Button Equip { get; set; } = null!;
    [Child] public SceneObject Equipped { get; set; } = null!;
    [Child] public Button Lock { get; set; } = null!;

    private GameMateDefine? Mate => current >= 0 ? mates[current].Mate : null;
    private static Player Player => Player.instance;
    private static TableData Tables => DataManager.Instance.csvData;

    protected override void OnCreated()
    {
        // Kept before OnClickBtn moves Pieces, which returns to this height for companions other
        // than the one with ID 0.
        piecesY = Pieces.LocalPosition.Y;
        EventBus.AddListener(SET_GAMEMATE_INFO, SetMateInfo, permanent: true);
        Back.Clicked += OnClickBack;
        Equip.Clicked += OnClickEquip;
        // Beyond either end the index falls outside the list, and OnClickBtn ignores it.
        Left.Clicked += () => OnClickBtn(current - 1);
        Right.Clicked += () => OnClickBtn(current + 1);
        Lock.Clicked += static () => AlertTips.ShowTips(Texts.GetLanguage(LockedText, "You have to collect all her equips first!"));
    }

    protected override void OnDestroyed() => EventBus.RemoveListener(SET_GAMEMATE_INFO, SetMateInfo);

    public void Escape() => Back.Click();

    protected override void OnStart()
    {
        Gold.RefreshCurrency(Player.dollars);
        Points.RefreshCurrency(Player.GetTalentPoint());
        UIBookMarkPanel.Open()?.HandleBtnState(UIBtnType.BtnMate);
        // CreatMateModel puts the model at the same point of the field, so the two have to be
        // moved together.
        eye.Object.Position = field.At(0, Away) + new Vector3(0, 6, 36);
        eye.Object.LookAt(field.At(0, Away) + new Vector3(0, 3.9f, 0));
        OnInitData();
    }

    private void OnInitData()
    {
        SceneObject template = Buttons.Child(0);
        template.Active = false;
        foreach (GameMateDefine mate in Tables.GameMate)
        {
            SceneObject button = template.Instantiate(Buttons);
            // The place that this button takes in mates when it is added below. The click handler
            // keeps it, so the order of the list must not change later.
            int index = mates.Count;
            button.Child(0).Require<Image>().Sprite = button.Child(1).Require<Image>().Sprite = Resources.Load<Sprite>($"MateIcon/{mate.iconName}");
            button.Require<Button>().Clicked += () => OnClickBtn(index);
            // Child 2 marks a companion with fragments that haven't been seen to arrive; choosing
            // her switches it off.
            button.Child(2).Active = mate.equipments.Any(static id => Player.GetTempEquipmentFragments(id) > 0);
            button.Active = true;
            mates.Add((button, mate));
        }
        OnClickBtn(mates.FindIndex(static each => each.Mate.ID == Player.CurMateSelect));
        // Matters when the search above found nobody: SetMateInfo then hides the lock, the equip
        // button and the equipped mark.
        EventBus.Broadcast(SET_GAMEMATE_INFO);
    }

    private void OnClickBtn(int index)
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        if (index == current || index < 0 || index >= mates.Count)
            return;
        if (current >= 0)
            Light(mates[current].Button, isOn: false);
        // Has to be set before InitEquipmentState, which reads it for the arrows and whose
        // broadcast makes SetMateInfo read it through Mate.
        current = index;
        (SceneObject button, GameMateDefine mate) = mates[index];
        Light(button, isOn: true);
        button.Child(2).Active = false;
        Pieces.LocalPosition = Pieces.LocalPosition with { Y = mate.ID == 0 ? FreeMatePiecesY : piecesY };
        InitEquipmentState(mate);
        CreatMateModel(mate);

        static void Light(SceneObject button, bool isOn) => (button.Child(0).Active, button.Child(1).Active) = (!isOn, isOn);
    }

    private void InitEquipmentState(GameMateDefine mate)
    {
        (Left.Interactable, Right.Interactable) = (current > 0, current < mates.Count - 1);
        // Icons on their way to the former companion's pieces must not land in slots that now show
        // another's. Fragments whose flight is cancelled before it starts stay unseen and fly the
        // next time.
        flyIn?.Cancel();
        foreach (var (icon, _) in flying)
            icon.Destroy();
        flying.Clear();
        if (slots.Count == 0)
            BuildSlots();
        for (int i = 0; i < slots.Count; i++)
        {
            // A companion with six pieces leaves slots 6 and 7 hidden. There is room for
            // ITEM_COUNT pieces at most.
            slots[i].Object.Active = i < mate.equipments.Length;
            if (i >= mate.equipments.Length || Tables.GetMateEquipmentByID(mate.equipments[i]) is not { } piece)
                continue;
            int unseen = Player.GetTempEquipmentFragments(piece.ID);
            // Starts from the count without the unseen fragments: with 7 held and 3 of them unseen
            // the slot shows 4, and OnReceiveFragment adds the 3 on landing.
            slots[i].OnInit(piece, Math.Max(Player.GetEquipmentFragments(piece.ID) - unseen, 0), mate);
            if (unseen <= 0)
                continue;
            SceneObject icon = ModelPoint.Child(0).Instantiate(ModelPoint);
            icon.LocalPosition = Vector3.Zero;
            // Works after OnInit, which has just given the slot its sprite. One icon flies per
            // piece, however many fragments it stands for.
            icon.Child(0).Require<Image>().Sprite = slots[i].Icon.Sprite;
            flying.Add((icon, slots[i]));
        }
        if (flying.Count > 0)
            flyIn = Tween.Delay(FlyAfter, FlyIn, Object);
        EventBus.Broadcast(SET_GAMEMATE_INFO);
    }

    private void BuildSlots()
    {
        SceneObject first = Pieces.Child(0);
        Vector2 at = first.Rect!.Anchored, step = first.Rect.Size + new Vector2(0, 12);
        for (int i = 0; i < ITEM_COUNT; i++)
        {
            SceneObject slot = i == 0 ? first : first.Instantiate(Pieces);
            // Even slots keep the first one's x and odd ones mirror it, so the anchor has to lie
            // in the middle. Each pair goes a row down: slot 5 stands on the other side, two steps
            // below the first.
            slot.Rect!.Anchored = new Vector2(i % 2 == 0 ? at.X : -at.X, at.Y - i / 2 * step.Y);
            slots.Add(slot.Require<MateEquipmentItem>());
        }
    }

    private void FlyIn()
    {
        Dice dice = World.Current.Dice;
        foreach (var (icon, slot) in flying)
        {
            icon.LocalPosition += new Vector3(dice.Range(-Scatter, Scatter), dice.Range(-Scatter, Scatter), 0);
            icon.Active = true;
            ClipPlayer clips = icon.Require<ClipPlayer>();
            clips.Play(AppearAni);
            // The appear clip plays out, the icon moves to the slot, and the fragments are
            // received as it lands, so that the number doesn't run ahead of the picture. The
            // slot's position is read when the move starts, not when the delay is set.
            Tween.Delay(clips.Length(AppearAni), () => Tween.Move(icon, slot.Object.Position, FlySeconds).Done(() =>
            {
                clips.Play(LightAni);
                slot.OnReceiveFragment();
                Tween.Delay(clips.Length(LightAni), () => icon.Active = false, icon);
            }), icon);
        }
    }

    /// <summary>She joins as soon as the last of her pieces has been seen to arrive.</summary>
    private void SetMateInfo()
    {
        Lock.Object.Active = Equip.Object.Active = Equipped.Active = false;
        if (Mate is not { } mate)
            return;
        int all = mate.equipments.Length, complete = all;
        // A companion already owned keeps complete at all, whatever her pieces hold.
        if (Player.MateState(mate.ID) != MateState.MateOwn)
        {
            complete = mate.equipments.Count(GameMateCtrl.IsShownComplete);
            // Without pieces this is 0 == 0, so such a companion is owned the first time she is
            // looked at.
            if (complete == all)
            {
                Player.SetMateState(mate.ID, MateState.MateOwn);
                SoundManager.Instance.Play(GlobalConstans.SE_SCORE_SHOW);
            }
        }
        // One of three shows: the lock at 3 of 8, the equip button at 8 of 8, or the equipped mark
        // if she is also the one selected.
        bool isOwn = complete == all, isChosen = isOwn && mate.ID == Player.CurMateSelect;
        (Lock.Object.Active, Equip.Object.Active, Equipped.Active) = (!isOwn, isOwn && !isChosen, isChosen);
        string skill = int.TryParse(mate.skillDescription, CultureInfo.InvariantCulture, out int text) ? Texts.GetLanguage(text) : "";
        Info.Text = all == 0 ? skill : $"({complete}/{all}) {skill}";
        Info.Tint = isOwn ? Ready : Missing;
    }

    private void OnClickEquip()
    {
        if (Mate is not { } mate)
            return;
        SoundManager.Instance.Play(GlobalConstans.SE_GOLDMEDALCLEAR);
        Player.SetCurMateSelect(mate.ID);
        (Equip.Object.Active, Equipped.Active) = (false, true);
        ModeLinks.Instance.Reports.OnMateEquiped(mate.ID);
    }

    private static void OnClickBack()
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        UIManager.preBtnType.Value = UIBtnType.Max;
        Global.preScene.Value = SceneName.SplashScene;
        ResLoaderMgr.Instance.LoadSceneAsync(SceneName.GameScene);
    }

    private void CreatMateModel(GameMateDefine mate)
    {
        if (model)
            model.Destroy();
        model = Resources.Load<Template>($"Prefabs/GameMate/{mate.name}")?.Instantiate(field.At(0, Away), Quaternion.Identity);
        // The model reads the state of its pieces for itself here, because the slots sent their
        // broadcasts before it existed.
        model?.Require<GameMateCtrl>().OnInit(mate.ID);
    }
}
