/*
 * Builds a small structure from a written list, shoots at named places in it, and starts over
 * without end. OnStart turns the chosen Show into level data: a row for each kind of block, and a
 * carrier whose two lists say which kind stands at which place. Play builds that level each round
 * and finds the block to strike by its position in the same list. So the order of the pairs in
 * Blocks ties the data, the built targets and the shots together.
 */
using System.Collections;

namespace Windage.DevTools.Scenes;

/// <summary>Towers, shelves and lines as levels have them, and the shot that brings them down.</summary>
[TestSceneFamily("Stack", Settles = 2)]
public sealed class StackScenes : Component, ITestSceneFamily
{
    /// <param name="Base">The template that has the places.</param>
    /// <param name="Blocks">What stands there: "post1 timber, …".</param>
    /// <param name="Shots">The places that are shot at, one after the other.</param>
    /// <param name="Size">How much of it is seen.</param>
    private sealed record Show(string Base, string Blocks, string Shots, float Size = 13);

    /// <summary>
    /// Serves both as the eye's Z and as the distance given to the carrier's row.
    /// </summary>
    private const int Away = 60;

    /// <summary>
    /// The text is split at comma and space, then at a space, so the separators must be exact. A
    /// shot has to name a place that Blocks fills. Places may be left out: saloon skips place8,
    /// which fireworks fills on the same template.
    /// </summary>
    private static readonly Dictionary<string, Show> Shows = new()
    {
        ["timber"] = new("tower", "post1 timber, post2 timber, beam1 beam, post3 timber, post4 timber, beam2 beam, post5 timber, post6 timber, beam3 beam, roof melon", "post1"),
        ["mixed"] = new("tower", "post1 brick, post2 brick, beam1 beam, room1 oil, post3 timber, post4 ice, beam2 beam, post5 ice, post6 timber, beam3 beam", "post4, room1"),
        ["pyramid"] = new("pyramid", "block1 brick, block2 ice, block3 brick, block4 brick, block5 brick, block6 crate, roof balloon", "block2"),
        ["gate"] = new("gate", "block1 brick, block2 ice, block3 brick, block4 brick, block5 brick, block6 brick, beam1 beam, block7 timber, block8 timber, roof pumpkin, gateway melon", "block2"),
        ["stores"] = new("tower", "post1 timber, post2 timber, beam1 beam, room1 pumpkin, post3 timber, post4 timber, beam2 beam, room2 apple, post5 timber, post6 timber, beam3 beam, room3 RollDroid, roof keg", "post3, roof"),
        ["still"] = new("tower", "post1 timber, post2 brick, beam1 beam, post3 timber, post4 brick, beam2 beam, post5 timber, post6 brick, beam3 beam, roof ice", "roof"),
        ["saloon"] = new("pegs", "board1 plank, board2 plank, board3 plank, place1 bottle, place2 bottle, place3 bottle, place4 bottle, place6 bottle, place7 can, place9 bottle, ground keg", "place4, board3, ground", 16),
        ["cart"] = new("cart", "place1 bottle, place2 can, place3 bottle, place4 can, place5 bottle", "place3, place2", 16),
        ["fireworks"] = new("pegs", "board1 plank, board2 plank, board3 plank, place1 bottle, place3 bottle, place4 can, place6 bottle, place8 keg_flies", "board3", 22),
        ["doorway"] = new("doorway", "leaf door, place1 bottle, place2 melon, place3 bottle", "leaf, place1, place3", 12),
        ["line"] = new("line", "place1 melon_hung, place2 pumpkin_hung, place3 melon_hung, place4 lantern, place5 melon_hung, place6 pumpkin_hung, place7 melon_hung", "place2, place4", 28),
    };

    public static IEnumerable<string> Names => Shows.Keys;

    [Hidden] public string Chosen { get; set; } = "";

    protected override void OnStart()
    {
        Show show = Shows[Chosen];
        Object.Add<ObjectPool>();
        SceneObject eye = Studio.Outdoors(Object, new Vector3(0, 5, Away), show.Size).Object;

        string[][] places = [.. show.Blocks.Split(", ").Select(static b => b.Split(' '))];
        // A kind is written once however often it occurs: cart has five blocks but needs only two
        // rows, for bottle and can.
        Dictionary<string, int> kinds = places.Select(static p => p[1]).Distinct().ToDictionary(static kind => kind, static kind => StagedLevel.Add(StagedLevel.Thing(kind)));
        // Child and cNode run in step. If bottle were number 7 and can 8, cart would give
        // 7#8#7#8#7 beside place1#place2#place3#place4#place5.
        TargetDataDefine carrier = StagedLevel.Thing(show.Base, Away);
        (carrier.Child, carrier.cNode) = (string.Join('#', places.Select(p => kinds[p[1]])), string.Join('#', places.Select(static p => p[0])));
        int level = StagedLevel.Write(new LevelDefine { fov = 50 }, carrier);
        StartRoutine(Play(level, [.. places.Select(static p => p[0])], show.Shots.Split(", "), eye));
    }

    private static IEnumerator Play(int level, string[] places, string[] shots, SceneObject eye)
    {
        while (true)
        {
            TargetManager targets = StagedLevel.Build(level);
            // A copy, so that the positions hold even if the manager's list changes while things
            // break.
            TargetObject[] all = [.. targets.targets];
            yield return Wait.Seconds(1);
            foreach (string shot in shots)
            {
                // The carrier comes first, so the blocks start at 1: place3 of cart has index 2 in
                // the list and is struck as all[3]. Strike passes over a block whose collider no
                // longer runs.
                StruckScenes.Strike(all[Array.IndexOf(places, shot) + 1], eye.Position);
                yield return Wait.Seconds(3);
            }
            yield return Wait.Seconds(3);
            all[0].m_objShape.Destroy();
            targets.ClearAll();
        }
    }
}
