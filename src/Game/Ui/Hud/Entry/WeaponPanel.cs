/*
 * Lets the player step through the weapons that fit the level and shows how each meets the level's
 * wishes. Init finds the parts once; OnEnter builds a new BattleUI_WeaponShowControll, which holds
 * the list and the current index, and OnExit destroys it. Step moves the index and locks both
 * arrows until the controller's moveOverEvent calls HandleArrowButton, which opens those that lead
 * somewhere. Derived panels say through WishesPath where the rows hang, and must call the base
 * Init and OnEnter before they use the weapon or the wishes.
 */
namespace Windage.Ui.Hud.Entry;

/// <summary>What the panels before a level share: the weapons to choose from, what the level wishes of them, the way to the arsenal and home.</summary>
public abstract class WeaponPanel : UISubController
{
    /// <summary>The arrows that can be tapped; while a weapon is on its way there is none.</summary>
    public enum ArrowButtonState { Normal, OnlyLeft, OnlyRight, Forbid }

    private const float HeroHeight = 460, TopHeight = 108;

    /// <summary>
    /// One entry for each wish, in the order of the rows. WeaponWishes pairs them by index, so this
    /// must not become shorter or be reordered while the rows stand.
    /// </summary>
    private AttributeShowData[] s_attributeShowDataArray = [];
    private Label name = null!, grade = null!;
    private UiRect card = null!, hero = null!;

    /// <summary>Of the card, without any wishes.</summary>
    private float cardHeight;

    protected Button BtnLeft { get; private set; } = null!;
    protected Button BtnRight { get; private set; } = null!;
    protected WeaponWishes Wishes { get; private set; } = null!;
    protected BattleUI_WeaponShowControll battleUI_WeaponShowControll { get; private set; } = null!;
    /// <summary>
    /// Looked up at each use. An unknown ID gives an empty LevelDefine instead of null, so callers
    /// need no check.
    /// </summary>
    protected static LevelDefine Level => DataManager.Instance.csvData.GetLevelByID(GlobalDataSource.Instance.currentLevelID) ?? new LevelDefine();

    public sealed override UILayer layer => UILayer.Noraml;

    /// <summary>Where the rows of wishes hang.</summary>
    protected abstract string WishesPath { get; }

    public override void Init(SceneObject root)
    {
        base.Init(root);
        SceneObject show = root["WeaponShow"];
        (name, grade) = (show["Name"].Require<Label>(), show["Grade/Text"].Require<Label>());
        card = show["BottomBG"].Require<UiRect>();
        // Measured before OnEnter adds rows. Read later, it would include the rows of an earlier
        // visit and the card would grow each time.
        cardHeight = card.SizeDelta.Y;
        BtnLeft = root.Bind("WeaponShow/btn_Left", () => Step(-1), isSilent: true);
        BtnRight = root.Bind("WeaponShow/btn_Right", () => Step(1), isSilent: true);
        root.Bind("WeaponShow/TopBG/parent/btn_Home", OnEnterHomePanel);
        root.Bind("WeaponShow/BottomBG/WeaponJumpBtn", GotoWeaponShop).Object.Active = BattleLinks.Instance.GotoWeaponShop is not null;
        hero = BtnLeft.Object.Parent!.Require<UiRect>();
        Wishes = new WeaponWishes(root[WishesPath]);
        BattleDataSource.Instance.weaponPoint = show["WeaponPoint"];
    }

    protected override void OnEnter()
    {
        battleUI_WeaponShowControll = new BattleUI_WeaponShowControll((WeaponType)Level.fittedWeapon, BattleDataSource.Instance.weaponPoint!) { moveOverEvent = HandleArrowButton };
        // Only after the controller has been made, since the arrows ask it for ListCount.
        SetArrowButtonState(ArrowButtonState.Forbid);
        s_attributeShowDataArray = BattleDataSource.Instance.WeaponAttributeData();
        Wishes.InitItemData(s_attributeShowDataArray);
        card.SizeDelta = card.SizeDelta with { Y = cardHeight + s_attributeShowDataArray.Length * WeaponWishes.RowHeight };
        ShowName();
    }

    /// <summary>The weapon stands in the middle of the room that the card leaves, whatever the shape of the window.</summary>
    public override void Tick()
    {
        float room = p_root.Rect!.Size.Y - TopHeight - card.Size.Y - HeroHeight;
        // In a window 1600 high with a card of 400, room is 1600 - 108 - 400 - 460 = 632, so the
        // weapon stands at -108 - 316 = -424. When there is no room left it stays right below the
        // top, at -108.
        hero.Anchored = new Vector2(0, -TopHeight - Math.Max(room, 0) / 2);
    }

    protected override void OnExit()
    {
        battleUI_WeaponShowControll.Destroy();
        Wishes.Clear();
    }

    private void Step(int by)
    {
        // From index 0 a step of -1 gives -1 and is ignored, as is a step past the last weapon.
        int next = battleUI_WeaponShowControll.currentIndex + by;
        if (next < 0 || next >= battleUI_WeaponShowControll.ListCount)
            return;
        // The arrows are bound as silent, so the sound is played here, and only for a step that is
        // really taken.
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        battleUI_WeaponShowControll.currentIndex = next;
        SetArrowButtonState(ArrowButtonState.Forbid);
        // UpdateState returns its result, so each entry has to be written back before the rows are
        // shown again.
        for (int i = 0; i < s_attributeShowDataArray.Length; i++)
            s_attributeShowDataArray[i] = s_attributeShowDataArray[i].UpdateState();
        Wishes.UpdateItemData(s_attributeShowDataArray);
        ShowName();
    }

    private void ShowName()
    {
        WeaponDefine? weapon = battleUI_WeaponShowControll.weaponDefine;
        name.Text = weapon?.name ?? "";
        grade.Text = weapon is null ? "" : $"{(WeaponGrade)weapon.grade}";
    }

    /// <summary>The weapon has arrived: the next can be asked for.</summary>
    public void HandleArrowButton()
    {
        int at = battleUI_WeaponShowControll.currentIndex, last = battleUI_WeaponShowControll.ListCount - 1;
        // With three weapons, index 0 gives OnlyRight, 1 Normal and 2 OnlyLeft. The check for
        // fewer than two comes first, or a single weapon at index 0 would get OnlyRight.
        SetArrowButtonState(last < 1 ? ArrowButtonState.Forbid : at < 1 ? ArrowButtonState.OnlyRight : at == last ? ArrowButtonState.OnlyLeft : ArrowButtonState.Normal);
    }

    private void SetArrowButtonState(ArrowButtonState state)
    {
        Set(BtnLeft, state is ArrowButtonState.Normal or ArrowButtonState.OnlyLeft);
        Set(BtnRight, state is ArrowButtonState.Normal or ArrowButtonState.OnlyRight);

        void Set(Button arrow, bool on)
        {
            arrow.Interactable = on;
            // With one weapon or none the arrows vanish; otherwise a locked one stays in sight,
            // dimmed.
            arrow.Object.Active = battleUI_WeaponShowControll.ListCount > 1;
            arrow.Object.Require<UiGroup>().Alpha = on ? 1 : 0.35f;
        }
    }

    private static void OnEnterHomePanel() => BattleDataSource.Instance.SwitchScene(SceneName.GameScene);

    /// <summary>To the weapon's page of the arsenal, which comes back here.</summary>
    protected void GotoWeaponShop()
    {
        // Without a weapon there is no page to go to, and an open tip stays open.
        if (battleUI_WeaponShowControll.weaponDefine is not { } weapon)
            return;
        BattleDataSource.Close(UITag.GragdeTip);
        BattleLinks.Instance.GotoWeaponShop?.Invoke(weapon);
    }
}
