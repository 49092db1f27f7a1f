namespace Windage.Modes.Dungeon;

/// <summary>The card before a battle of the dungeon: the score that wins, the kind of weapon, and what there is to win.</summary>
public sealed class DungonLevelEnterPanel : Component
{
    private const string Leaves = "DungonDisappearAni";

    private int levelId, mCellIndex, mCellRowNum;
    private DungonType mCellDungonType;

    [Child("Dialog/Card/Score")] public Label textTargetScore { get; set; } = null!;
    [Child("Dialog/Card/btnPlay")] public Button btnEnter { get; set; } = null!;
    [Child("Dialog/Card/Close")] public Button btnClose { get; set; } = null!;
    [Child("Dialog/Card/weaponType")] public Image weaponShow { get; set; } = null!;
    [Child("Dialog/Card/Rewards/Item")] public SceneObject goRewardItem { get; set; } = null!;
    public Sprite? weapon_rifle { get; set; }
    public Sprite? weapon_shotgun { get; set; }

    protected override void OnCreated()
    {
        btnEnter.Clicked += OnClickEnter;
        btnClose.Clicked += Close;
    }

    public void OnInit(int levelId, int cellIndex, int rowNum, DungonType dungonType)
    {
        (mCellIndex, mCellRowNum, mCellDungonType) = (cellIndex, rowNum, dungonType);
        if (DataManager.Instance.csvData.GetLevelByID(levelId) is not { } level)
        {
            btnEnter.Interactable = false;
            return;
        }
        this.levelId = levelId;
        textTargetScore.SetNumber(level.dungonCondition);
        weaponShow.Sprite = ((WeaponType)level.fittedWeapon).IsShotgun() ? weapon_shotgun : weapon_rifle;
        DungonLevelAward.Show(DungonLevelAward.ParseLevelAward(level), goRewardItem);
    }

    private void OnClickEnter()
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        ModeLinks.Instance.Reports.OnClickDungeonGrid(Player.instance.GetDungonRound(), mCellRowNum, mCellIndex, mCellDungonType);
        GlobalDataSource.Instance.EnterLevel(levelId, BattleType.TargetPractice, cellIndex: mCellIndex);
    }

    private void Close()
    {
        ClipPlayer clips = Require<ClipPlayer>();
        if (clips.IsPlaying(Leaves))
            return;
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        clips.Play(Leaves);
        Object.Destroy(clips.Length(Leaves));
    }
}
