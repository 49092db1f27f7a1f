using Windage.Ui.Menus.Pause;

namespace Windage.Modes;

/// <summary>The result of a battle of a mode of its own. It leads on when its button is pressed, and by itself after a won battle.</summary>
public abstract class ModeSettlement : Component, IModeSettlement, IAnswersEscape
{
    private const float Shows = 2, FailAfter = 0.2f;

    private Action? doJob;

    [Child("Win")] public SceneObject transWin { get; set; } = null!;
    [Child("Fail")] public SceneObject tranFail { get; set; } = null!;
    [Child("Win/Card/Score")] public Label score { get; set; } = null!;
    [Child("Win/Card/Next")] public Button mButton { get; set; } = null!;
    [Child("Fail/Card/Quit")] public Button btnFailQuit { get; set; } = null!;

    protected override void OnCreated()
    {
        transWin.Active = tranFail.Active = false;
        mButton.Clicked += Finish;
        btnFailQuit.Clicked += Finish;
    }

    public void ShowWinOrFail(BattlePlayerInfo player, bool won, Action done)
    {
        doJob = done;
        Count(player, won);
        if (!won)
        {
            Tween.Delay(FailAfter, () => tranFail.Active = true, Object);
            return;
        }
        SoundManager.Instance.Play("SE_CLASSIC_RESULT_WIN");
        transWin.Active = true;
        score.SetNumber(player.curScore);
        Tween.Delay(transWin.Require<ClipPlayer>().Length("DungonSettleAni") + Shows, Finish, Object);
    }

    /// <summary>Pays and records what the battle brought, before any of it shows.</summary>
    protected abstract void Count(BattlePlayerInfo player, bool won);

    /// <summary>Else the pause would open, and a battle that was won could be won once more.</summary>
    public void Escape() => Finish();

    private void Finish()
    {
        if (doJob is not { } job)
            return;
        doJob = null;
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        job();
    }
}
