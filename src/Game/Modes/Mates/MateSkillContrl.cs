/*
 * Lists the skills of the collected companions on a card during a battle and can offer a button
 * that takes the wind away. Opening and closing the card both go through ShowCard, which marks the
 * battle as covered, swaps the canvas's camera and holds the game, or reverts all three.
 * ON_SHOW_SKILL_BTN leads to ShowRemoveWindBtn, whose decision stands for the rest of the battle.
 * OnStart builds the rows and sets hasSkill, without which the card doesn't open.
 */
using Windage.Ui.Hud.Pieces;

namespace Windage.Modes.Mates;

/// <summary>In battle: tells what the companions help with, while the battle waits, and once offers to still the wind.</summary>
public sealed class MateSkillContrl : Component, IMateSkills
{
    private const string ON_SHOW_SKILLINFO = "ON_SHOW_SKILLINFO", ON_SHOW_SKILL_BTN = "ON_SHOW_SKILL_BTN";
    private const int FreeMateAfter = 2;

    /// <summary>Of the card: without its rows, and of each.</summary>
    private const float Frame = 128, Row = 92;

    private bool hasSkill, isInit;
    /// <summary>
    /// Holds the canvas's camera while the card is open, and null while it is closed.
    /// </summary>
    private Camera? eye;

    [Child] public Button btn_mateSkill { get; set; } = null!;
    [Child] public Button btn_removeWind { get; set; } = null!;
    [Child] public SceneObject mTransPoint { get; set; } = null!;

    /// <summary>Lies over the whole battle, so that no tap fires.</summary>
    [Child("mTransPoint/Shade")] public Button Shade { get; set; } = null!;
    [Child("mTransPoint/Card")] public UiRect Card { get; set; } = null!;
    [Child("mTransPoint/Card/Close")] public Button Close { get; set; } = null!;
    [Child("mTransPoint/Card/List")] public SceneObject List { get; set; } = null!;

    private static TableData Tables => DataManager.Instance.csvData;

    protected override void OnCreated()
    {
        // From level 3 on companion 0 is given to the player, here and not in OnStart, which goes
        // on to ask who is collected.
        if (PlayerProxy.Instance.maxlevel > FreeMateAfter)
            UIManager.SetMateOwn(0);
        btn_removeWind.Object.Active = false;
        EventBus.AddListener(ON_SHOW_SKILLINFO, OnShowSkillInfo, permanent: true);
        EventBus.AddListener(ON_SHOW_SKILL_BTN, ShowRemoveWindBtn, permanent: true);
    }

    protected override void OnDestroyed()
    {
        EventBus.RemoveListener(ON_SHOW_SKILLINFO, OnShowSkillInfo);
        EventBus.RemoveListener(ON_SHOW_SKILL_BTN, ShowRemoveWindBtn);

        // Who leaves the battle from the open card takes it along.
        BattleDataSource.Instance.isCovered = false;
    }

    protected override void OnStart()
    {
        mTransPoint.Active = false;
        btn_removeWind.Clicked += OnClickRemoveWind;
        Close.Clicked += () => ShowCard(false);
        Shade.Clicked += () => ShowCard(false);
        // Without companions in this battle no rows are built and hasSkill stays false, so a
        // request for the card opens nothing.
        if (!BattleLinks.Instance.AddGameMate)
            return;
        btn_mateSkill.Clicked += static () => EventBus.Broadcast(ON_SHOW_SKILLINFO);
        SceneObject template = List.Child(0);
        template.Active = false;
        foreach (GameMateDefine mate in Tables.GameMate.Where(UIManager.IsCollected))
        {
            SceneObject entry = template.Instantiate(List);
            entry.Active = true;
            entry.Require<MateSkillInfo>().OnInit(mate.ID);
            hasSkill = true;
        }
        btn_mateSkill.Object.Active = hasSkill;
        // The hidden template is a child too, hence the minus one: three companions give 128 + 92
        // * 3 = 404.
        Card.SizeDelta = Card.SizeDelta with { Y = Frame + Row * (List.ChildCount - 1) };
    }

    private void OnShowSkillInfo() => ShowCard(hasSkill);

    private void ShowCard(bool isShown)
    {
        // The camera swap below is its own reverse, so a second call with the same value has to
        // stop here or it would undo the first.
        if (mTransPoint.Active == isShown)
            return;
        mTransPoint.Active = BattleDataSource.Instance.isCovered = isShown;

        // Without a camera it lies over all panels, so that its shade covers the pause button too.
        if (Object.GetInParents<Canvas>() is { } battle)
            (eye, battle.Camera) = (battle.Camera, eye);
        Object.GetInParents<ShootView>()?.pauseCtrl?.HoldAll(isShown);
    }

    /// <summary>The first wind of a battle decides whether it is offered.</summary>
    private void ShowRemoveWindBtn()
    {
        // Until all of these hold isInit stays false, and a later broadcast tries again. A level
        // with a windMax of 0 gets no offer.
        if (isInit || !BattleLinks.Instance.AddGameMate || !BattleLinks.Instance.OpenWind || !ShootView.IsOpenWindScrene
            || BattleDataSource.Instance.curPlayer is not { } player || Tables.GetLevelByID(player.choosenFieldID) is not { windMax: > 0 })
            return;
        isInit = true;
        // With no companion of this skill the button stays hidden, and isInit keeps it from being
        // asked again.
        btn_removeWind.Object.Active = UIManager.GetGameMateBySkillType(MateSkillType.RemoveWindNextRound) is not null;
    }

    private void OnClickRemoveWind()
    {
        if (!BattleLinks.Instance.AddGameMate)
            return;
        SoundManager.Instance.Play(GlobalConstans.SE_SCORE_SHOW);
        WindManager.Instance.OnOpenOrCloseWind(close: true);
        Object.World.Scenes.FindComponent<UIWind_Indicator>()?.DisableWind();
        // One use per battle: isInit is set by now, so ShowRemoveWindBtn can't bring the button
        // back.
        btn_removeWind.Object.Active = false;
    }
}
