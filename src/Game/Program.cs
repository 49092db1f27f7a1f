/*
 * Starts the game and runs it until its window closes, or does one job from the command line:
 * prints the help, lists test scenes, records, tours or measures. The options decide which scenes
 * there are, then the data folder is locked, and only with that lock do preferences and the window
 * open. Helpers such as the automatic hand and the marksman are set up before the first scene is
 * opened. The exit code is 0 when all went well, 1 after faults or a failed recording, and 2 when
 * the command line can't be followed.
 */
using Windage.DevTools;
using Windage.DevTools.Editing;
using Windage.DevTools.Scenes;
using Windage.DevTools.Tools;
using Windage.Engine.Audio;

LaunchOptions options = LaunchOptions.Parse(args, out string? mistake);
if (mistake is not null || options.Help)
{
    (mistake is null ? Console.Out : Console.Error).WriteLine(mistake is null ? LaunchOptions.Usage : $"{mistake}\n\n{LaunchOptions.Usage}");
    return mistake is null ? 0 : 2;
}

if ((options.ListScenes || options.Scene is not null) && !LiveReload.IsPossible)
{
    Console.Error.WriteLine("test scenes are there only where the game is made");
    return 2;
}

Notice.HasReader = !options.IsRecording && options.Measure is null;
Breakdown.Watch();
using World world = new(options.Seed > 0 ? options.Seed : options.IsRecording ? 1 : 0);
if (options.ListScenes)
{
    foreach (TestScene each in TestScenes.All())
        Console.WriteLine(each.Name);
    return 0;
}

BrokenFiles.Watch();
if (options.Group is { } group)
{
    ContrastTest.Wanted.Value = group;
    if (!ContrastTest.testGroupNames.Contains(group))
    {
        Console.Error.WriteLine($"no group '{group}'; there are {string.Join(", ", ContrastTest.testGroupNames)}");
        return 2;
    }
}
// Comes back empty only where a named scene or a tour finds nothing; a level, the editor and the
// plain game give exactly one scene. Later lines use scenes[0] and rely on this check.
IReadOnlyList<TestScene> scenes = ScenesFor(options);
if (scenes.Count == 0)
{
    Console.Error.WriteLine($"no test scene '{options.Scene}'; ./play --scenes lists them");
    return 2;
}

// Only the game as played touches the player's own files: test scenes and pictures begin afresh.
if ((options.Data ?? (options.Scene is null && !options.IsRecording ? AppFolders.OfUser : null)) is { } data)
    AppFolders.Data = data;
using FolderLock? owner = FolderLock.Take(AppFolders.Data);
// No lock means that another run holds this folder, so this one only calls it and ends with 0.
// When the lock is had, it is kept to the end of the program and let go after the window is
// disposed, as using locals go in reverse order.
if (owner is null)
{
    if (FolderLock.CallOwner(AppFolders.Data, static hasAnswered =>
        Notice.Show("Windage is open already", "But it doesn't answer. Please close it, then start the game again.", isSettled: hasAnswered)))
        Console.Error.WriteLine("Windage is open already: here is its window");
    return 0;
}
if (AppFolders.Data == AppFolders.OfUser && AppFolders.Lack is { } lack)
    Notice.Show("Windage can't keep much", lack);
PreferenceStore.Open(Path.Combine(AppFolders.Data, "preferences"));
// Also true for a level or the editor opened without a scene name.
if (options.Scene is null)
{
    DamageSearch.Begin();
    // The first battle reports its beginning in the very picture that shows its panels.
    _ = WarmUp.Begin().ContinueWith(static _ => EventTable.Shared).ContinueWith(static _ => DesktopEntry.Keep());
}
using GameWindow window = new(world, "Windage", options.Size ?? (options.IsRecording ? (640, 1136) : null));
WindowIcon.Set(typeof(Breakdown).Assembly.GetManifestResourceStream("Windage.ico")!);
// The other end of CallOwner above: a second start on the same folder leaves its call at the lock,
// and this is where it is noticed.
window.IsCalled = () =>
{
    if (!owner.WasCalled())
        return false;
    StateLinks.Instance.ShowTips(Texts.Say("The game is open already"));
    return true;
};
if (!options.IsRecording)
{
    Mixer.OpenCard(world);
    if (LiveReload.Start(world) is { } reload)
    {
        SceneKeys.Follow(reload);
        ShowLog.Watch();
        StatuimProfilerTest.Watch();
        EditorBattleLevelProxy.Watch();
        TestScript.Watch();
        BombKey.Watch();
    }
}
if (options.Quality is { } quality)
{
    DetectHardware.Instance.Fix((End_Device)quality);
    DetectHardware.Instance.SettingByPerformance();
}
if (options.Touches.Count > 0)
{
    SceneObject hand = new("Automatic hand");
    // No scene is open yet, so without this the hand would go when the first one loads.
    hand.SurviveLoads();
    hand.Add<AutomaticHand>().Gestures = options.Touches;
}
if (options.Auto || options.Misses)
{
    SceneObject player = new("Marksman");
    player.SurviveLoads();
    Marksman hand = player.Add<Marksman>();
    // Who misses is slow enough for the briefing to be read.
    hand.Patience = options.Misses ? 1.2f : 0.5f;
    // Misses wins where both options are given.
    if (options.Misses)
        hand.Aim = Marksman.Over;
}
// A tour takes the whole list and returns here, before a single scene would be opened below.
if (options.Tour is { } folder)
{
    new Recorder(world, window, options).Tour(scenes, folder);
    return world.FaultCount == 0 ? 0 : 1;
}
if (options.Scene is null || options.Edit > 0)
    scenes[0].Open();
else
    SceneKeys.Open(scenes[0]);
if (options.IsRecording)
{
    try
    {
        new Recorder(world, window, options).Record(scenes[0].Settles);
    }
    catch (Exception e) when (e is IOException or UnauthorizedAccessException)
    {
        Console.Error.WriteLine(e.Message);
        return 1;
    }
}
else
    new Measurement(world, window, options.Measure).Run();
// Reached only after the run is over; a tour or a failed recording has returned already.
if (SaveFolder.Current.Problem is { } problem)
    Notice.Show("Your last progress isn't saved", $"{problem} When you close this window it is tried once more.");
return world.FaultCount == 0 ? 0 : 1;

static IReadOnlyList<TestScene> ScenesFor(LaunchOptions options)
{
    // The order decides between options given together: level before editor, editor before tour,
    // tour before scene. Level 12 with Edit 3 gives the one scene "Level 12".
    if (options.Level > 0)
        return [new TestScene($"Level {options.Level}", 8, () => BattleScenes.Open(options.Level))];
    if (options.Edit > 0)
        return [new TestScene($"Edit {options.Edit}", 3, () => LevelEditor.Open(options.Edit))];
    if (options.Tour is not null)
        return TestScenes.Under(options.Scene ?? "");
    // The game itself starts without a search: listing all test scenes takes longer than opening the window.
    if (options.Scene is null)
        return [TestScenes.OfTemplate(SceneName.SplashScene)];
    // An empty name means the browser of scenes; an unknown one gives an empty list, which ends
    // the program with 2.
    return TestScenes.Find(options.Scene.Length == 0 ? "Scene/Browser" : options.Scene) is { } found ? [found] : [];
}
