/*
 * Shows one talent: its icon, name, level and a tip about its effect. InitData must come first,
 * since it stores the talent that RefreshLevelInfo and the tip work from; RefreshLevelInfo is to
 * be called again when the level has changed. Tips of several talents agree through a broadcast: a
 * click sends this talent's ID, and the others hide theirs on hearing it.
 */
using System.Globalization;

namespace Windage.Modes.Talents;

/// <summary>A talent with its level; a touch tells what it does.</summary>
[Requires(typeof(Button))]
public sealed class TalentSkillController : Component
{
    /// <summary>0 hides all tips, another number all but that talent's.</summary>
    public const string HIDE_TALENT_TIPS = "HIDE_TALENT_TIPS";

    private const int NextText = 43004;
    private const float Pale = 0.5f;

    private TalentDefine? mTalent;

    [Child] public SceneObject Select { get; set; } = null!;
    [Child] public Image Icon { get; set; } = null!;
    [Child] public Label Title { get; set; } = null!;
    [Child] public SceneObject Lock { get; set; } = null!;
    [Child("Level")] public SceneObject LevelSign { get; set; } = null!;
    [Child("Level/Text")] public Label LevelText { get; set; } = null!;
    [Child] public SceneObject Tip { get; set; } = null!;
    [Child("Tip/Text")] public Label TipText { get; set; } = null!;

    /// <summary>By kind of talent.</summary>
    public Sprite[] icons { get; set; } = [];

    [Hidden] public int level { get; private set; }

    protected override void OnCreated()
    {
        Require<Button>().Clicked += ShowTips;
        Tip.Active = Select.Active = false;
        EventBus.AddListener<int>(HIDE_TALENT_TIPS, HideTips, permanent: true);
    }

    /// <summary>
    /// Without this the bus would still hold HideTips of a destroyed component.
    /// </summary>
    protected override void OnDestroyed() => EventBus.RemoveListener<int>(HIDE_TALENT_TIPS, HideTips);

    public TalentDefine? GetTalentData() => mTalent;
    public bool IsSelect() => Select.Active;
    public void ShowSelectEffect(bool isShown) => Select.Active = isShown;

    public void InitData(TalentDefine talent)
    {
        mTalent = talent;
        // Types count from 1 and the array from 0: with three icons, type 3 takes icons[2], while
        // types 0 and 4 leave no sprite.
        Icon.Sprite = talent.talentType >= 1 && talent.talentType <= icons.Length ? icons[talent.talentType - 1] : null;
        Title.Text = Texts.Say(talent.talentName);
        RefreshLevelInfo();
    }

    public void RefreshLevelInfo()
    {
        // talentInfo holds the number of a text. With no talent or no number there, level and
        // display keep what they had.
        if (mTalent is not { } talent || !int.TryParse(talent.talentInfo, CultureInfo.InvariantCulture, out int text))
            return;
        level = Player.instance.GetTalentSkills(talent.ID);
        // With increaseParam 2, level 3 and maxLevel 5, the text is filled with 6 and the second
        // line ends in +8%. At maxLevel that line is left out.
        TipText.Text = string.Format(CultureInfo.InvariantCulture, Texts.GetLanguage(text), talent.increaseParam * level)
            + (level < talent.maxLevel ? $"\n{Texts.GetLanguage(NextText, "Next Level")} +{talent.increaseParam * (level + 1)}%" : "");
        (Lock.Active, LevelSign.Active) = (level == 0, level > 0);
        LevelText.SetNumber(level);
        Icon.Require<UiGroup>().Alpha = level > 0 ? 1 : Pale;
    }

    private void ShowTips()
    {
        // With no talent set this sends 0, which hides this tip too, so it is switched on only
        // afterwards.
        EventBus.Broadcast(HIDE_TALENT_TIPS, mTalent?.ID ?? 0);
        Tip.Active = true;
    }

    /// <summary>
    /// The &amp;= can only hide: a tip that is off stays off, even when its own ID comes.
    /// </summary>
    private void HideTips(int talent) => Tip.Active &= talent != 0 && talent == mTalent?.ID;
}
