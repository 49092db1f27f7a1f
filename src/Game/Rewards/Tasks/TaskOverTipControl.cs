namespace Windage.Rewards.Tasks;

/// <summary>Says which tasks are done, one after another, and never over a shot that is being watched.</summary>
public sealed class TaskOverTipControl : Singleton<TaskOverTipControl>
{
    private const string UILoadPath = "NEW_Prefabs/TaskOverTip";
    private const float SelfDestoryTime = 2, ContinuousCreationDelay = 2.1f, LookAgain = 0.3f;

    private readonly Queue<string> texts = [];
    private bool isShowing;
    private Func<bool>? isSecret;

    /// <summary>Says nothing as long as this holds: a prize is the player's before he sees it, and a task must not give it away.</summary>
    public void WaitWhile(Func<bool> secret) => isSecret = secret;

    public void AddTip(string text)
    {
        texts.Enqueue(text);
        if (!isShowing)
            ShowNext();
    }

    private void ShowNext()
    {
        if (isSecret?.Invoke() == true || BattleDataSource.Instance.isWatchingShot)
        {
            isShowing = true;
            Game.DelayedCall(ShowNext, LookAgain);
            return;
        }
        isSecret = null;
        isShowing = texts.TryDequeue(out string? text);
        if (!isShowing || Resources.Load<Template>(UILoadPath)?.Instantiate() is not { } tip)
            return;
        tip.SurviveLoads();
        tip.Require<TaskOverTip>().Words.Text = text!;
        tip.Destroy(SelfDestoryTime);
        Game.DelayedCall(ShowNext, ContinuousCreationDelay);
    }
}
