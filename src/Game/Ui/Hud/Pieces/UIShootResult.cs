namespace Windage.Ui.Hud.Pieces;

/// <summary>What a shot has made, large in the middle of the screen. The clips' lengths are how long it is looked at.</summary>
public sealed class UIShootResult : Component, IShotResult
{
    private const string Show = "ShootResult_Show", ShowNew = "ShootResult_Show_New", Why = "ShootResult_Why";

    public ClipPlayer animCtrl { get; set; } = null!;
    [Child] public SceneObject common { get; set; } = null!;
    [Child("common/txt_Result_Common")] public Label txt_Result_Common { get; set; } = null!;
    [Child("common/txt_Miss_Result")] public Label txt_Miss_Result { get; set; } = null!;

    /// <summary>Praise, by the targets hit.</summary>
    [Child("common/achievement")] public Label achievement { get; set; } = null!;

    /// <summary>Stays longer than the word above it: it is to be read. It has a clip of its own.</summary>
    [Child] public ClipPlayer why { get; set; } = null!;
    [Child("why/Words")] public Label whyWords { get; set; } = null!;

    protected override void OnCreated()
    {
        common.Active = false;
        EventBus.AddListener<ShootData>("SHOOT_GO", OnShootGo, permanent: true);
    }

    protected override void OnDestroyed() => EventBus.RemoveListener<ShootData>("SHOOT_GO", OnShootGo);

    /// <summary>What was wrong with the last shot is not said of the next.</summary>
    private void OnShootGo(ShootData shot) => why.Object.Active = false;

    public float ShowRingNum(int score, int hits, bool makeAchievement, WeaponType weaponType, float hitRatio)
    {
        if (score < 0 && BattleMode.Current is not DungeonBattle)
            return 0;
        Praise(!makeAchievement ? "" : hits switch
        {
            0 => "",
            // A door that only cracks.
            1 when score <= 1 => "",
            1 when hitRatio > 1 && GlobalDataSource.Instance.gameType == GameType.Animal => Texts.Say("PERFECT!"),
            1 => Texts.Say("GREAT!"),
            2 => Texts.Say("WONDERFUL!"),
            _ => Texts.Say("PERFECT!"),
        });
        txt_Result_Common.SetNumber(score);
        return Play(ShowNew, isHit: true);
    }

    public float showMiss()
    {
        Praise("");
        return Play(Show, isHit: false);
    }

    public void Explain(string text)
    {
        if (text.Length == 0)
            return;
        whyWords.Text = text;
        why.Object.Active = true;
        why.Rewind(Why);
        why.Play(Why);
    }

    public void TakeBack(string text)
    {
        if (whyWords.Text == text)
            why.Object.Active = false;
    }

    private void Praise(string word)
    {
        achievement.Text = word;
        achievement.Object.Active = word.Length > 0;
    }

    private float Play(string clip, bool isHit)
    {
        txt_Result_Common.Object.Active = isHit;
        txt_Miss_Result.Object.Active = !isHit;
        common.Active = true;
        animCtrl.Rewind(clip);
        animCtrl.Play(clip);
        return animCtrl.Length(clip);
    }
}
