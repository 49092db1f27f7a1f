/*
 * Offers a box on the card before a level and keeps what it gives in Global.awardDic under the
 * level's ID. showEnterView picks the box's state by that ID: locked below getAwardLevel, free at
 * it, for an advert above it. The free button and a watched advert both lead to GetAward, which
 * draws the amount, stores it and plays the opening. The way in itself stays with EnterViewPanel.
 */
using Windage.Ui.Hud;
using Windage.Ui.Menus.Map;

namespace Windage.Ui.Menus.Entry;

/// <summary>The card before a level with a box on it: seconds, bullets or a wider spread, for that level alone.</summary>
public sealed class EnterView : EnterViewPanel
{
    private const int getAwardLevel = 7, Most = 3, Step = 5;
    private const string Waits = "Level_Box_open", Opens = "Level_Box_bullet", Locked = "UnlockTipsAni";
    private const float PlayComes = 0.5f;

    private ChallengeDataDefine? row;

    [Child("Dialog/Card/Box")] public ClipPlayer box { get; set; } = null!;
    [Child("Dialog/Card/Box/Award")] public Label award { get; set; } = null!;
    [Child("Dialog/Card/Box/btnAD")] public RewardedAdButton btnAD { get; set; } = null!;
    [Child("Dialog/Card/Box/btnFree")] public Button btnFree { get; set; } = null!;
    [Child("Dialog/Card/Box/goUnlock")] public Button goUnlock { get; set; } = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        btnFree.Clicked += GetAward;
        goUnlock.Clicked += () => box.Play(Locked);
        btnAD.Answered += watched =>
        {
            if (watched)
                GetAward();
        };
    }

    public void showEnterView(ChallengeDataDefine row, Action<ChallengeDataDefine> load) =>
        showEnterView(new StageWrapperData { challengeData = row }, entry => load(entry.challengeData!));

    /// <summary>The first box is free, and has to be opened.</summary>
    public override void showEnterView(StageWrapperData wrapperData, Action<StageWrapperData> worker)
    {
        // The base goes first: with a reel on the card it sets btnPlay as well, and the choice
        // below must come last.
        base.showEnterView(wrapperData, worker);
        row = wrapperData.challengeData;
        // An entry without challengeData counts as 0 and so shows the lock.
        int level = row?.ID ?? 0;
        btnPlay.Object.Active = level != getAwardLevel;
        btnFree.Object.Active = level == getAwardLevel;
        btnAD.Object.Active = level > getAwardLevel;
        goUnlock.Object.Active = level < getAwardLevel;
        if (level >= getAwardLevel)
            box.Play(Waits);
    }

    private void GetAward()
    {
        if (row is null)
            return;
        btnFree.Object.Active = btnAD.Object.Active = false;
        WeaponType type = (WeaponType)(DataManager.Instance.csvData.GetLevelByID(row.ID)?.fittedWeapon ?? 0);
        // times is 1 to 3, so value starts as 5, 10 or 15; bullets replace it with times itself. A
        // draw of 2 gives +10s, +10% or X2.
        int times = World.Current.Dice.Range(1, Most + 1), value = times * Step;
        if (row.ConstraintType == (int)Enum_ConstraintType.Time)
            award.Text = $"[:clock] +{value}s";
        else if (type.IsShotgun())
            award.Text = $"[:aim] +{value}%";
        else
            award.Text = $"[:bullet] X{value = times}";
        // Emptied first, so that it holds the award of one level at a time.
        Global.awardDic.Value.Clear();
        Global.awardDic.Value[row.ID] = value;
        OnPlayBoxOpenAni();
        // Needed at level 7, where showEnterView hid the button until the box was opened; above it
        // the button shows already.
        Tween.Delay(PlayComes, () => btnPlay.Object.Active = true, Object);
    }

    private void OnPlayBoxOpenAni()
    {
        box.Play(Opens);
        Tween.Delay(box.Length(Opens) / 2, static () => SoundManager.Instance.Play(GlobalConstans.SE_BINGOBOARD), Object);
    }
}
