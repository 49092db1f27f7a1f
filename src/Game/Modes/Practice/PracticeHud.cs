/*
 * Keeps the battle display in step with the player's data. Tick compares life and magazine with
 * the values last shown and writes them only when they differ, while the standing targets are
 * counted on every tenth tick. That count needs the TargetManager, which arrives through
 * SetTargetCount or OnWaveInit. The banner is separate: PlayReadyAni announces a wave on it, and
 * OnGameOver the end.
 */
using System.Globalization;
using Windage.Ui.Menus.Pause;

namespace Windage.Modes.Practice;

/// <summary>What a practice battle shows: life, magazine, what has fallen, and each wave before it comes.</summary>
public sealed class PracticeHud : Component, ITargetStrip
{
    private const string Banner = "wave";
    private const int Few = 10;

    /// <summary>
    /// The -1 differs from a full magazine or an empty field, so the first values are written even
    /// when they are 0.
    /// </summary>
    private (int Life, int Loaded, int Left, int Round, bool Filling) shown = (-1, -1, -1, -1, false);
    private TargetManager? targets;
    private int countdown;

    [Child] public Button MenuBtn { get; set; } = null!;
    [Child] public PlayerHpBarCtrl Life { get; set; } = null!;
    [Child] public Label Wave { get; set; } = null!;
    [Child("Left/Value")] public Label Left { get; set; } = null!;
    [Child("Magazine/Value")] public Label Loaded { get; set; } = null!;
    [Child("Magazine/Bar/Fill")] public Image Magazine { get; set; } = null!;
    [Child("Magazine/Filling")] public SceneObject Filling { get; set; } = null!;
    [Child] public SceneObject Lesson { get; set; } = null!;
    [Child("Banner")] public ClipPlayer Announcement { get; set; } = null!;
    [Child("Banner/Ribbon/Text")] public Label Words { get; set; } = null!;

    private static BattlePlayerInfo? Player => BattleDataSource.Instance.curPlayer;

    protected override void OnCreated()
    {
        MenuBtn.Clicked += PauseManager.QuitGame;
        // Only for a player who hasn't got past any practice level yet.
        Lesson.Active = PlayerProxy.Instance.maxLevelPractice == 0;
    }

    protected override void Tick()
    {
        // Without a current player nothing is touched, and the last values stay on the screen.
        if (Player is not { } player)
            return;
        if (shown.Life != player.curHp)
            Life.SetPlayerHp(shown.Life = Math.Max(player.curHp, 0));
        if (shown.Loaded != player.bulletsInClip)
            ShowLoaded(player);
        // What falls is counted a few times a second.
        if (targets is null || --countdown > 0)
            return;
        // The countdown starts at 0, so the first tick with targets counts at once; then nine
        // ticks pass and the tenth counts again.
        countdown = Few;
        int left = CountLeft(player.curRound);
        if (shown.Left != left)
            Left.SetNumber(shown.Left = left);
    }

    private void ShowLoaded(BattlePlayerInfo player)
    {
        Loaded.SetNumber(shown.Loaded = player.bulletsInClip);
        // 15 rounds of 60 fill a quarter. The cast keeps the fraction, and a capacity of 0 is
        // taken as 1 to avoid dividing by zero.
        Magazine.Amount = (float)player.bulletsInClip / Math.Max(player.currClipCapcity, 1);
        Filling.Active = player.bulletsInClip <= 0;
        // The first round missing from the magazine shows that the lesson was understood.
        if (player.bulletsInClip < player.currClipCapcity)
            Lesson.Active = false;
    }

    private int CountLeft(int round)
    {
        int left = 0;
        foreach (TargetObject target in targets!.GetRoundTargets(round))
            if (target is { isRealTarget: true, s_isDead: false })
                left++;
        return left;
    }

    // ---- the waves

    public void SetTargetCount(TargetManager targets, int round)
    {
        this.targets = targets;
        // Rounds count from 0: round 0 with a maxRoundIndex of 2 reads "1/3". Without a player the
        // total is 1.
        Wave.Text = string.Create(CultureInfo.InvariantCulture, $"{round + 1}/{(Player?.maxRoundIndex ?? 0) + 1}");
    }

    public void PlayReadyAni()
    {
        Words.Text = Texts.Say("Wave {0}", BattleDataSource.Instance.wave + 1);
        Announcement.Object.Active = true;
        Announcement.Play(Banner);
        SoundManager.Instance.Play("SE_WARNING");
    }

    public float ReadyTime() => Announcement.Length(Banner);
    /// <summary>
    /// Speed 0 holds the clip where it is, and 1 lets it run on from there.
    /// </summary>
    public void PauseReadyAni(bool isPause) => Announcement.SetSpeed(Banner, isPause ? 0 : 1);

    public void OnWaveInit(TargetManager targets, int round) => SetTargetCount(targets, round);
    public void OnPauseOrStart(bool isPause) { }
    /// <summary>
    /// Nothing to do, as Tick counts the standing targets itself.
    /// </summary>
    public void OnTargetDie(TargetObject target) { }
    public void OnChangeTargetSpeed() { }

    public void OnGameOver()
    {
        Words.Text = Texts.Say("All clear!");
        Announcement.Object.Active = true;
        Announcement.Play("clear");
        SoundManager.Instance.Play("SE_CLASSIC_RESULT_WIN");
    }
}
