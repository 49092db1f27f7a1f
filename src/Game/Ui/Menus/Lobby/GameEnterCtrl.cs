using System.Globalization;

namespace Windage.Ui.Menus.Lobby;

/// <summary>The button into the next level, for a lobby without a map. Beginners don't see it, then it is locked, and in the end it draws the eye.</summary>
public sealed class GameEnterCtrl : Component
{
    private const string UNLOCK_ENTER_BTN = "UNLOCK_ENTER_BTN", LOCKED_ANI = "BtnEnterLocked", ON_UNLOCK = "BtnEnterOnUnlock", UNLOCKED = "BtnEnterUnlocked";
    private const int LockedText = 41001;

    /// <summary>Seconds.</summary>
    private const float Pause = 2;

    [Child] public Button btn_Enter { get; set; } = null!;

    /// <summary>What keeps it locked.</summary>
    [Child] public Label text { get; set; } = null!;
    [Child] public Label curLevel { get; set; } = null!;
    public ClipPlayer mAnim { get; set; } = null!;

    /// <summary>Levels from which it can be seen and pressed.</summary>
    public int btnShowLv { get; set; } = 15;
    public int btnUnlockLv { get; set; } = 20;

    protected override void OnStart()
    {
        int next = GameBGView.NextLevel;
        bool isOpen = next >= btnUnlockLv, isNews = isOpen && Preferences.GetInt(UNLOCK_ENTER_BTN) == 0;
        Object.Active = next >= btnShowLv;
        btn_Enter.Interactable = isOpen;
        curLevel.Text = Texts.Say("LEVEL {0}", next);
        text.Text = string.Format(CultureInfo.InvariantCulture, Texts.GetLanguage(LockedText), btnUnlockLv - 1);
        mAnim.Play(isOpen ? ON_UNLOCK : LOCKED_ANI);
        if (!isOpen)
            return;
        if (isNews)
            Preferences.SetInt(UNLOCK_ENTER_BTN, 1);
        else
            mAnim.Sample(ON_UNLOCK, mAnim.Length(ON_UNLOCK));
        Game.DelayedCall(() => PlayAni(mAnim, UNLOCKED, Pause, loop: true), isNews ? mAnim.Length(ON_UNLOCK) : 0);
    }

    public void OnEnter() => GameBGView.EnterNextLevel();

    /// <summary>Plays the clip, and in a loop once more after each pause, as long as it is there.</summary>
    public static void PlayAni(ClipPlayer? animation, string clipName, float interval, bool loop)
    {
        if (!animation)
            return;
        animation.Play(clipName);
        if (loop)
            Game.DelayedCall(() => PlayAni(animation, clipName, interval, loop), animation.Length(clipName) + interval);
    }
}
