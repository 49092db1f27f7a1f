/*
 * Moves a dialog of two pages through the states of QuitStatus, with one status and one fade
 * routine for both pages. Opening picks the page by the current scene, holds the battle if there
 * is one and fades the page in. Closing fades the page out and only then does what the button
 * asked for: let the battle go on, replay it or leave it. isHeld remembers whether this dialog
 * holds the battle, so that only its own hold is undone. showQuitView drives the same pages and
 * the same Fade without a hold. A change of the active scene stops the fade and resets the state.
 */
using System.Collections;
using Windage.Engine.Input;
using Windage.Ui.Menus.Start;
using Windage.Ui.Results;

namespace Windage.Ui.Menus.Pause;

/// <summary>
/// One dialog for all scenes, which Escape opens too. In a battle it holds the battle and offers to go on, begin again or leave;
/// elsewhere it asks whether to end the game.
/// </summary>
public sealed partial class QuitView : Component
{
    /// <summary>
    /// The order matters: Fade adds one to the state it began with, so each Begin must stand right
    /// before its End.
    /// </summary>
    public enum QuitStatus { None, FadeIn_Begin, FadeIn_End, FadeOut_Begin, FadeOut_End }

    private const int NoBulletsText = 30008;

    private Routine? fading;
    private bool isHeld;

    [Child] public ClipPlayer GameQuit { get; set; } = null!;
    [Child("GameQuit/Dialog/Card/txtContent")] public Label txtContent { get; set; } = null!;
    [Child("GameQuit/Dialog/Card/btnCancel")] public Button btnCancel { get; set; } = null!;
    [Child("GameQuit/Dialog/Card/btnQuit")] public Button btnQuit { get; set; } = null!;

    [Child] public ClipPlayer ShootQuit { get; set; } = null!;
    [Child("ShootQuit/Dialog/Card/Title/Text")] public Label m_titleLable { get; set; } = null!;
    [Child("ShootQuit/Dialog/Card/btnClose")] public Button btnClose { get; set; } = null!;
    [Child("ShootQuit/Dialog/Card/Close")] public Button Cross { get; set; } = null!;

    /// <summary>Begins the level again.</summary>
    [Child("ShootQuit/Dialog/Card/btnContinue")] public Button btnContinue { get; set; } = null!;
    [Child("ShootQuit/Dialog/Card/btnHome")] public Button btnHome { get; set; } = null!;

    [Hidden] public QuitStatus Status { get; private set; }

    /// <summary>
    /// Looked up anew at each use, and null where no ShootView is found, so callers must allow for
    /// that.
    /// </summary>
    private static PauseCtrl? Battle => World.Current.Scenes.FindComponent<ShootView>()?.pauseCtrl;
    private static bool IsInBattle => SceneName.isShootingScene(GamePlayFSM.Instance.CurScene);

    protected override void OnCreated()
    {
        Object.World.Scenes.ActiveChanged += Vanish;
        btnClose.Clicked += CanelShootQuit;
        Cross.Clicked += CanelShootQuit;
        btnCancel.Clicked += CanelGameQuit;
        btnContinue.Clicked += Repaly;
        btnHome.Clicked += Leave;
        btnQuit.Clicked += () =>
        {
            SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
            Object.World.Quit();
        };
    }

    /// <summary>
    /// Otherwise the scenes would go on calling Vanish on a destroyed dialog.
    /// </summary>
    protected override void OnDestroyed() => Object.World.Scenes.ActiveChanged -= Vanish;

    protected override void Tick()
    {
        if (Keys.WasPressed(Key.Escape))
            Escape();
    }

    /// <summary>What Escape does on each screen.</summary>
    private void Escape()
    {
        // The checks go from what covers the screen to what lies beneath: a loading screen
        // swallows the key, an ad is closed, then come this dialog, the panel with the highest
        // canvas order and the shop. The dialog opens only when none of them applies.
        if (Object.World.Scenes.FindComponent<LoadingView>() is { IsShown: true })
            return;
        if (StateLinks.Instance.Ads.IsShown)
        {
            StateLinks.Instance.Ads.Close();
            return;
        }
        // A page that is still fading in can already be closed. During a fade-out this branch is
        // skipped, and if the key gets as far as showQuit_View, it is refused there.
        if (Status is QuitStatus.FadeIn_Begin or QuitStatus.FadeIn_End)
        {
            if (ShootQuit.Object.Active)
                CanelShootQuit();
            else
                CanelGameQuit();
        }
        else if (Object.World.Scenes.FindComponents<IAnswersEscape>() is { Count: > 0 } panels)
            panels.OrderBy(static panel => ((Component)panel).Object.Rect?.OnCanvas?.Order).Last().Escape();
        else if (UIManager.isEnterShop)
            UIBaseController.Instance?.GoBack();
        else
            showQuit_View();
    }

    /// <summary>It was about the scene that has gone. A battle's pause dialog is drawn behind its loading screen, not while the player waits for it.</summary>
    private void Vanish(LoadedScene before, LoadedScene now)
    {
        // A close waiting for its clip would otherwise still replay or leave after the scene has
        // changed.
        fading?.Stop();
        isHeld = false;
        (GameQuit.Object.Active, ShootQuit.Object.Active, Status) = (false, false, QuitStatus.None);
        if (SceneName.isShootingScene(now.Name))
            ShootQuit.Object.Rect!.FetchPictures();
    }

    /// <summary>Unless it is there already, or the battle is about to be left.</summary>
    public void showQuit_View()
    {
        // FadeOut_Begin is refused too: a new fade would stop the running one, and the replay or
        // departure waiting at its end would be lost.
        if (Status is not (QuitStatus.None or QuitStatus.FadeOut_End) || ResultPanel.LeadsOn)
            return;
        bool inBattle = IsInBattle;
        if (inBattle)
        {
            m_titleLable.Text = DataManager.Instance.csvData.Level.Get(Global.currLevel) is { } level ? BattleMode.Current.NameOf(level) : "";
            Hold();
        }
        // Built at each opening, so that a problem with saving takes the place of the reassuring
        // words.
        txtContent.Text = SaveFolder.Current.Problem is { } problem ? $"{Texts.Say("Your last progress isn't saved.")}\n{Texts.Say(problem)}" : $"{Texts.Say("The hunt will wait for you.")}\n{Texts.Say("Everything is saved.")}";
        GameQuit.Object.Active = !inBattle;
        ShootQuit.Object.Active = inBattle;
        Fade(inBattle ? ShootQuit : GameQuit, inBattle ? "ShootQuitFadeIn" : "GameQuitFadeIn", QuitStatus.FadeIn_Begin, null);
    }

    /// <summary>
    /// The hold lasts until the page has faded out, since Release runs only after the clip.
    /// </summary>
    public void CanelShootQuit() => Close(ShootQuit, "ShootQuitOut", Release);

    public void CanelGameQuit() => Close(GameQuit, "GameQuitFadeOut", null);

    /// <summary>The same level again, from its beginning.</summary>
    public void Repaly() => Close(ShootQuit, "ShootQuitOut", Replay);

    private void Replay()
    {
        ForgetHold();
        // Kept for the callback, which enters the level with the same battle type, items, rank
        // flag and cell.
        PlayerParameter same = PlayerProxy.Instance.param;
        if (World.Current.Scenes.FindComponent<ShootView>() is { } battle)
            Replay(battle, Global.currLevel, level =>
            {
                // The mode may refuse another try. Then "out" takes back the "in" that the static
                // Replay sent, and a tip tells the player.
                if (BattleMode.Of(same).CanEnter(level))
                {
                    GlobalDataSource.Instance.EnterLevel(level, same.gameType, same.levelItemIDList, same.isRankLv, same.cellIndex);
                    return;
                }
                // The way back has led to the dungeon's map.
                AppFacade.Instance.SendNotification(EventsEnum.LOADING, "mute", "out");
                StateLinks.Instance.ShowTips(Texts.GetLanguage(NoBulletsText));
            });
    }

    /// <summary>Leaves the battle, and enters the level anew from there.</summary>
    internal static void Replay(ShootView battle, int level, Action<int> enter)
    {
        // If the mediator declines, no replay is reported and the lobby isn't hidden.
        if (!battle.mMediator.OnReplay(_ => enter(level)))
            return;
        MenuLinks.Instance.Reports.LogLevelReplay(level);
        // Hides the lobby, through which every battle is left.
        AppFacade.Instance.SendNotification(EventsEnum.LOADING, "mute", "in");
    }

    private void Leave()
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        Close(ShootQuit, "ShootQuitOut", () =>
        {
            ForgetHold();
            // The reports read the current level, mode and player, so they come before the scene
            // is switched.
            MenuLinks.Instance.Reports.LogLevelInterrupted(Global.currLevel);
            if (BattleMode.Current is DungeonBattle)
                MenuLinks.Instance.Reports.LogDungeonQuit(PlayerProxy.Instance.param.choosenFieldID, BattleDataSource.Instance.curPlayer?.curArrow ?? 0);
            BattleDataSource.Instance.SwitchScene(SceneName.GameScene);
        });
    }

    private void Close(ClipPlayer page, string clip, Action? then)
    {
        // The first choice stands: a tap on the cross while Leave is fading out can't replace the
        // departure with a release.
        if (Status is QuitStatus.FadeOut_Begin or QuitStatus.FadeOut_End)
            return;
        Time.Scale = 1;
        SoundManager.Instance.Play("UI_SETTINGMISS");
        Fade(page, clip, QuitStatus.FadeOut_Begin, () =>
        {
            // Status is already FadeOut_End and the page is hidden before the follow-up runs, so
            // that finds the dialog closed.
            page.Object.Active = false;
            then?.Invoke();
        });
    }

    /// <summary>Plays the clip; the status after it follows the one during it.</summary>
    private void Fade(ClipPlayer page, string clip, QuitStatus during, Action? then)
    {
        // Stopping the former routine also drops its follow-up, so two fades never compete for
        // Status.
        fading?.Stop();
        Status = during;
        page.Play(clip);
        fading = StartRoutine(Follow());

        IEnumerator Follow()
        {
            // Real seconds, so that the fade ends even while Time.Scale is 0.
            yield return Wait.RealSeconds(page.Length(clip));
            // FadeIn_Begin (1) becomes FadeIn_End (2), and FadeOut_Begin (3) becomes FadeOut_End
            // (4).
            Status = during + 1;
            then?.Invoke();
        }
    }

    // ---- the battle behind it

    private void Hold()
    {
        // Without a battle isHeld stays false, and a later Release has nothing to undo.
        if (isHeld || Battle is not { } battle)
            return;
        isHeld = true;
        battle.HoldAll(true);
    }

    private void Release()
    {
        if (!isHeld)
            return;
        isHeld = false;
        Battle?.HoldAll(false);
    }

    /// <summary>The battle ends as it is; the next one runs.</summary>
    private void ForgetHold()
    {
        if (isHeld)
            Battle?.PauseOrStart(false);
        isHeld = false;
    }
}
