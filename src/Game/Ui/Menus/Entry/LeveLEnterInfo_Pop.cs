/*
 * Asks what to do when the weapon falls short, in place of the card that opened it. Open makes it
 * and lists the level's wishes; EnterViewPanel.OnClickEnter then sets enterEvent and closed and
 * hides its own card. Each button goes through Bind, which plays the sound, does its work and
 * destroys the pop. OnDestroyed then calls closed, with which the opener removes the hidden card.
 */
using Windage.Ui.Hud.Entry;
using Windage.Ui.Menus.Lobby;
using Windage.Ui.Menus.Map;

namespace Windage.Ui.Menus.Entry;

/// <summary>Before a level for which the weapon is too weak: improve it, go in all the same, or think again.</summary>
public sealed class LeveLEnterInfo_Pop : Component
{
    private const int TooWeakText = 60011;

    private StageWrapperData mWrapperData = null!;
    private Action<StageWrapperData> mLoadWoker = null!;

    [Child("Dialog/Card/Words")] public Label updateContent { get; set; } = null!;
    [Child("Dialog/Card/Wishes")] public SceneObject m_attributeRoot { get; set; } = null!;
    [Child("Dialog/Card/Close")] public Button m_closeButton { get; set; } = null!;
    [Child("Dialog/Card/Buttons/Update")] public Button m_updateButton { get; set; } = null!;
    [Child("Dialog/Card/Buttons/Enter")] public Button m_enterButton { get; set; } = null!;

    /// <summary>The way into the level.</summary>
    [Hidden] public Action? enterEvent { get; set; }

    /// <summary>Called once, when it goes.</summary>
    [Hidden] public Action? closed { get; set; }

    /// <summary>None without its template.</summary>
    public static LeveLEnterInfo_Pop? Open(StageWrapperData entry, Action<StageWrapperData> worker)
    {
        if (Resources.Load<Template>("Prefabs/WeaponUpdate/LeveLEnterInfo_Pop")?.Instantiate().Get<LeveLEnterInfo_Pop>() is not { } pop)
            return null;
        (pop.mWrapperData, pop.mLoadWoker) = (entry, worker);
        // All wishes are listed here, where the card itself shows only the first.
        foreach (AttributeShowData wish in BattleDataSource.Instance.WeaponAttributeData())
        {
            // Without the row's template the pop still opens, with its words and buttons alone.
            if (Resources.Load<Template>("NEW_Prefabs/challenge")?.Instantiate(pop.m_attributeRoot) is not { } made)
                break;
            WeaponChallengeUI_ItemUI row = new(made);
            row.InitData(wish.type);
            row.Show(wish);
        }
        return pop;
    }

    protected override void OnCreated()
    {
        updateContent.Text = Texts.GetLanguage(TooWeakText);
        // Thinking again makes a new card from the same entry and loader, as the hidden one goes
        // with this pop. Both fields are read at the click, since Open sets them only after
        // Instantiate.
        Bind(m_closeButton, () => EnterViewPanel.Open(mWrapperData, mLoadWoker));
        Bind(m_updateButton, () =>
        {
            // Leads to the weapon in use and not into the level: enterEvent isn't called on this
            // way.
            World.Current.Scenes.FindComponent<UIBookMarkPanel>()?.OpenArsenal(DataManager.Instance.csvData.GetWeaponByid(WeaponAttributeData.instance.CurrentUseWeaponID), isForLevel: true);
            Report(selectUpdate: true);
        });
        Bind(m_enterButton, () =>
        {
            Report(selectUpdate: false);
            enterEvent?.Invoke();
        });
    }

    private void Report(bool selectUpdate) => MenuLinks.Instance.Reports.UpdateTip(mWrapperData.ID, selectUpdate);

    /// <summary>
    /// The work comes before Destroy, so that enterEvent runs before closed is called to remove the
    /// card it belongs to.
    /// </summary>
    private void Bind(Button button, Action then) => button.Clicked += () =>
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        then();
        Object.Destroy();
    };

    protected override void OnDestroyed() => closed?.Invoke();
}
