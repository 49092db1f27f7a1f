/*
 * Checks how parts of the game tell each other things: the event bus, the notification facade with
 * its commands and mediators, the two state machines, and numbered messages on a single object.
 * Handlers append to a list or raise a counter, and the tests compare that record after sending,
 * so order and silence count as much as content. The bus, the facade and the state machines are
 * reached statically or through Instance, so what a test registers is still there for its later
 * calls. Scene changes go through World, which comes from GameTest.
 */
namespace Windage.Tests.Core;

public sealed class MessagingTests : GameTest
{
    [Fact]
    public void ListenersGetExactlyTheirArgumentsOrNoneAndAWrongOneIsReported()
    {
        List<string> heard = [];
        EventBus.AddListener("SHOOT_MISS", (float depth) => heard.Add($"{depth}"));
        EventBus.AddListener("SHOOT_MISS", () => heard.Add("plain"));
        // Shares the name but takes a string, so a float broadcast passes it over. The bus logs
        // the mismatch instead of throwing, and the two fitting listeners still run in the order
        // they were added.
        EventBus.AddListener("SHOOT_MISS", (string _) => heard.Add("never"));
        IReadOnlyList<LogLine> log = Log.During(() => EventBus.Broadcast("SHOOT_MISS", 5f));
        Assert.Equal(["5", "plain"], heard);
        Assert.Contains(log, l => l.Text.Contains("'SHOOT_MISS' is sent with other arguments"));
    }

    [Fact]
    public void OnlyPermanentNamesSurviveAnotherSceneAndNoDestroyedListenerHears()
    {
        int kept = 0, forgotten = 0;
        EventBus.MarkAsPermanent("kept");
        EventBus.AddListener("kept", () => kept++);
        EventBus.AddListener("forgotten", () => forgotten++);
        Ear ear = new SceneObject().Add<Ear>();
        EventBus.AddListener("kept", ear.Hear);
        // An additive scene that comes and goes clears no names, so "forgotten" is heard once at
        // the broadcast below. The plain Enter after it drops that name and destroys ear with its
        // scene, which gives 1, 1 and 0.
        World.Scenes.Enter("shop", null, additive: true);
        World.Scenes.Unload("shop");
        EventBus.Broadcast("forgotten");
        World.Scenes.Enter("next", null);
        EventBus.Broadcast("kept");
        EventBus.Broadcast("forgotten");
        Assert.Equal((1, 1, 0), (kept, forgotten, ear.Heard));
        Assert.False(EventBus.HasListener("forgotten"));
    }

    private sealed class Ear : Component
    {
        public int Heard;
        public void Hear() => Heard++;
    }

    private sealed class Both : MacroCommand
    {
        public Both(List<string> lines)
        {
            // Sub-commands run in the order they are added; the expected "first" before "second"
            // depends on it.
            AddSubCommand(() => new Line(lines, "first"));
            AddSubCommand(() => new Line(lines, "second"));
        }
    }

    private sealed class Line(List<string> lines, string text) : ICommand
    {
        public void Execute(Notification notification) => lines.Add($"{text} {notification.Body}");
    }

    private sealed class Reader(string name, SceneObject view, List<string> lines) : Mediator(name, view)
    {
        public override string[] ListNotificationInterests() => ["news"];
        /// <summary>
        /// Writes the type where Line writes the body, so one notification shows who answered:
        /// "first 1" comes from the command, "reader in" from here.
        /// </summary>
        public override void HandleNotification(Notification notification) => lines.Add($"{MediatorName} {notification.Type}");
        public override void OnRemove() => lines.Add("removed");
    }

    [Fact]
    public void ANotificationRunsItsCommandThenReachesThoseWhoListIt()
    {
        List<string> lines = [];
        AppFacade facade = AppFacade.Instance;
        facade.RegisterCommand("news", () => new Both(lines));
        Assert.True(facade.RegisterMediator(new Reader("reader", new SceneObject(), lines)));
        // A mediator's name is its key. The second "reader" is refused and the first stays, so the
        // list below holds one "reader in" and one "removed".
        Assert.False(facade.RegisterMediator(new Reader("reader", new SceneObject(), lines)));
        facade.SendNotification("news", 1, "in");
        facade.SendNotification("other");
        facade.RemoveMediator("reader");
        // With the mediator gone the command still answers, because commands and mediators are
        // registered separately.
        facade.SendNotification("news", 2);
        Assert.Equal(["first 1", "second 1", "reader in", "removed", "first 2", "second 2"], lines);
    }

    [Fact]
    public void ASecondPlugOfAKindTakesNothingAlongWhenItGoes()
    {
        SceneObject first = new("first"), second = new("second");
        first.Add<MediatorPlug>();
        second.Add<MediatorPlug>();
        // Both plugs stand for one mediator name. Destroying the plug that came second must leave
        // the mediator of the first in place; it goes only with the first plug.
        second.DestroyNow();
        Assert.NotNull(AppFacade.Instance.RetrieveMediator(nameof(AnonymousMediator)));
        first.DestroyNow();
        Assert.Null(AppFacade.Instance.RetrieveMediator(nameof(AnonymousMediator)));
    }

    private sealed class Listener(List<string> lines) : IGameState, IDeviceState
    {
        /// <summary>
        /// CurScene is read inside the callback to pin down the order: listeners are told while it
        /// is still "Splash", and it has become "Game" once the jump returns.
        /// </summary>
        public void OnLevelChanged(StateParam<GameState> param) => lines.Add($"{param.prevGameState} {GamePlayFSM.Instance.CurScene} {param.obj}");
        public void OnMuteChanged(StateParam<GameState> param) => lines.Add($"mute {param.obj}");
        public void OnPaused(StateParam<DeviceState> param) => lines.Add($"paused after {param.prevGameState}");
    }

    [Fact]
    public void StateChangesReachListenersAndTheSceneNamesFollow()
    {
        List<string> lines = [];
        GamePlayFSM game = GamePlayFSM.Instance;
        game.registerStateReceiver(new Listener(lines));
        // A null receiver is accepted and does not keep later changes from the real listener.
        game.registerStateReceiver(null);
        SceneUtils.JumpToScene(game, "Splash", "");
        // Of the two jumps only this one leaves a line, with both level names in the parameter's
        // object.
        SceneUtils.JumpToScene(game, "Splash", "Game");
        game.handleStateChg(new StateParam<GameState> { obj = (short)1 }, GameState.MuteChanged);
        Assert.Equal(["None Splash LevelChanged { curLevel = Splash, targetLevel = Game }", "mute 1"], lines);
        Assert.Equal(("Splash", "Game"), (game.LastScene, game.CurScene));

        lines.Clear();
        DeviceFSM.Instance.registerStateReceiver(new Listener(lines));
        DeviceFSM.Instance.handleStateChg(DeviceState.GamePaused);
        // A repeated state is not filtered out: the second pause is reported too, now with
        // GamePaused as the state before it. The resume that follows leaves no line with this
        // listener.
        DeviceFSM.Instance.handleStateChg(DeviceState.GamePaused);
        DeviceFSM.Instance.handleStateChg(DeviceState.GameResume);
        Assert.Equal(["paused after None", "paused after GamePaused"], lines);
    }

    [Fact]
    public void HandlersOfAnObjectAnswerOnlyTheirNumberWithTheirArguments()
    {
        int calls = 0;
        SceneObject gun = new(), other = new();
        ObjectMessage.AddMessage(gun, 1, () => calls += 100);
        // A second handler for the same object and number replaces the first, so number 1 adds 1
        // and not 101. Number 2 adds 10 when sent an int; sent with nothing or with a string it is
        // skipped, and other has no handlers. That makes 11.
        ObjectMessage.AddMessage(gun, 1, () => calls++);
        ObjectMessage.AddMessage(gun, 2, (int n) => calls += n);
        ObjectMessage.AcceptMessage(gun, 1);
        ObjectMessage.AcceptMessage(gun, 2, 10);
        ObjectMessage.AcceptMessage(gun, 2);
        ObjectMessage.AcceptMessage(gun, 2, "text");
        ObjectMessage.AcceptMessage(other, 1);
        Assert.Equal(11, calls);
        ObjectMessage.RemoveMessage(gun, 1);
        ObjectMessage.AcceptMessage(gun, 1);
        Assert.Equal(11, calls);
    }
}
