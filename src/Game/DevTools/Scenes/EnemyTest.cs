/*
 * Sends one armed enemy round four places in a yard with two boxes. Round sets the order: for each
 * step it walks him to a link and leaps if there is one, walks on to the place, and lets him act
 * there. pathArray and Links are read with the same stepIndex, so they must keep the same length
 * and order. Control of his position changes hands: the agent walks him, Leap moves him with the
 * agent off, and EnemyCtrl is on only for the leap he makes by himself. Yard gives navigation the
 * heights and the strips that part the boxes from the ground.
 */
using System.Collections;
using Windage.Engine.Navigation;

namespace Windage.DevTools.Scenes;

/// <summary>
/// A bench for each armed enemy: he goes a round over a yard with two boxes, for ever. No way leads onto a box, so it leaps along a curve from where the one
/// piece of ground ends to where the next begins, and turns to the player on top. Back on the ground he leaps once more, by himself.
/// </summary>
[TestSceneFamily("Enemy", Settles = 3)]
public sealed class EnemyTest : AnimationPlayer, ITestSceneFamily
{
    private const string Folder = "Prefabs/Targets/Animal/";

    /// <summary>
    /// Reached is the level distance at which a walk counts as done, duration the seconds for a
    /// leap and also for a turn, and High the rise of a leap over the straight line at its middle.
    /// </summary>
    private const float Floor = -5, Top = 3.2f, duration = 0.8f, Reached = 1.5f, High = 5;

    private static readonly Vector3 groundPos = new(130, Floor, -60), boxPos1 = new(134.5f, Top, -92), otherBoxPos = new(108, Top, -92), brithPos = new(95, Floor, -75), playerPos = new(115, -3, -27);
    private static readonly Vector3[] pathArray = [groundPos, boxPos1, otherBoxPos, brithPos];

    /// <summary>Where one leaps on the way to each place, and where one lands; none on level ground.</summary>
    private static readonly (string Name, Vector3 From, Vector3 To)?[] Links =
        [null, ("onto the box", new(134.5f, Floor, -78), new(134.5f, Top, -88)), ("from box to box", new(130, Top, -92), new(112.5f, Top, -92)), ("down", new(103.5f, Top, -92), new(95, Floor, -88))];

    public static IEnumerable<string> Names =>
        Resources.Content.NamesIn("templates", ".xml").Where(static name => name.StartsWith(Folder + "robber", StringComparison.OrdinalIgnoreCase)).Select(static name => name[Folder.Length..]);

    [Hidden] public string Chosen { get; set; } = "";

    private Animator mAnimator = null!;
    private Agent navAgent = null!;
    private int stepIndex;

    protected override void OnStart()
    {
        Object.Add<Yard>();
        SceneObject eye = Studio.Look(Object, default, 1).Object;
        eye.Position = playerPos + new Vector3(3, 66, 52);
        eye.LookAt(new Vector3(118, -3, -78));
        foreach (Vector3 box in (Vector3[])[boxPos1, otherBoxPos])
        {
            // Centred at (-5 + 3.2) / 2 = -0.9 and 8.2 high, so the drawn box reaches from Floor
            // to Top and matches the raised part of Yard.
            SceneObject thing = new("Box", Object) { Position = box with { Y = (Floor + Top) / 2 } };
            thing.Add<ModelRenderer>().Model = StandInBox.Make(new Vector3(Yard.Half * 2, Top - Floor, Yard.Half * 2), default, new Color(0.62f, 0.45f, 0.28f));
        }
        SceneObject floor = new("Floor", Object) { Position = new Vector3(115, Floor, -75) };
        floor.Add<ModelRenderer>().Model = Studio.Floor(12);
        SceneObject enemy = Resources.Load<Template>(Folder + Chosen)!.Instantiate(Object);
        // Off from the start, so that it does not steer him while Round does.
        enemy.Require<EnemyCtrl>().Enabled = false;
        (mAnimator, navAgent) = (enemy.GetInChildren<Animator>()!, enemy.Require<Agent>());
        enemy.Position = brithPos;
        StartRoutine(Round());
    }

    /// <summary>As a target it would lie there for so long.</summary>
    public override float death(ShootResult? sr, ShootData data) => sr is null ? 0 : 5;

    private IEnumerator Round()
    {
        yield return null;
        while (true)
        {
            // Matches only where there is a link; the null of step 0 goes straight to the walk. In
            // step 1 he walks to z = -78, leaps to -88 on the box and walks on to -92.
            if (Links[stepIndex] is var (name, from, to))
            {
                yield return Walk(from);
                Log.Info($"OffMeshLinkData link.name={name}");
                yield return Leap(to);
            }
            yield return Walk(pathArray[stepIndex]);
            Log.Info($"navmesh stop at {pathArray[stepIndex]}, {navAgent.RemainingDistance} left");
            // Both box tops lie above Floor and get the turn to the player. Of the two places on
            // the ground only brithPos has an act of its own.
            if (pathArray[stepIndex].Y > Floor)
                yield return FaceToPlayer();
            else if (pathArray[stepIndex] == brithPos)
                yield return LeapByHimself();
            stepIndex = (stepIndex + 1) % pathArray.Length;
        }
    }

    private IEnumerator Walk(Vector3 to)
    {
        mAnimator.SetInt("StateIndex", 1);
        navAgent.Enabled = true;
        navAgent.GoTo(to);
        // Height is left out of the distance. After 12 s the walk ends wherever he is, so a place
        // he cannot reach does not hold up the round.
        for (float since = 0; ((navAgent.Object.Position - to) with { Y = 0 }).Length() > Reached && since < 12; since += Time.Delta)
            yield return null;
    }

    private IEnumerator Leap(Vector3 endPos)
    {
        mAnimator.SetInt("StateIndex", 12);
        // The curve sets the position itself from here on; the next Walk turns the agent on again.
        navAgent.Enabled = false;
        Vector3 startPos = navAgent.Object.Position;
        navAgent.Object.Rotation = Angles.Look((endPos - startPos) with { Y = 0 });
        for (float t = 0; t < 1; t += Time.Delta / duration)
        {
            // The term 4t(1 - t) is 0 at both ends and 1 at t = 0.5. Onto the box, the line is at
            // -0.9 there and he is at 4.1.
            navAgent.Object.Position = Vector3.Lerp(startPos, endPos, t) + new Vector3(0, 4 * t * (1 - t) * High, 0);
            yield return null;
        }
        // The loop stops once t reaches 1, without placing him there, so the exact end is set
        // here.
        navAgent.Object.Position = endPos;
    }

    private IEnumerator LeapByHimself()
    {
        EnemyCtrl enemy = navAgent.Require<EnemyCtrl>();
        navAgent.Object.Rotation = Angles.Look((groundPos - brithPos) with { Y = 0 });
        enemy.Enabled = true;
        // Enabled doubles as the sign that the leap is running: the callback clears it, which ends
        // the wait below.
        enemy.Leap(() => enemy.Enabled = false);
        while (enemy.Enabled)
            yield return null;
        navAgent.IsStopped = false;
    }

    private IEnumerator FaceToPlayer()
    {
        // Walk may end up to 1.5 units short or by its time limit, so what is left of the path is
        // dropped before he turns.
        navAgent.ClearPath();
        Quaternion from = navAgent.Object.Rotation, to = Angles.Look((playerPos - navAgent.Object.Position) with { Y = 0 });
        mAnimator.SetInt("StateIndex", 10);
        for (float t = 0; t < 1; t += Time.Delta / duration)
        {
            navAgent.Object.Rotation = Quaternion.Slerp(from, to, t);
            yield return null;
        }
        mAnimator.SetInt("StateIndex", 0);
        mAnimator.SetTrigger("Attack");
        yield return Wait.Seconds(0.8f);
    }

    /// <summary>Level but for the boxes, whose edges nobody walks over.</summary>
    private sealed class Yard : Ground
    {
        public const float Half = 6;

        private const float Edge = 1;

        public override Bounds Area => Bounds.Around(new Vector3(115, 0, -75), new Vector3(60, 20, 60));

        private static float FromBox(float x, float z) => MathF.Min(Away(boxPos1, x, z), Away(otherBoxPos, x, z));
        /// <summary>
        /// Negative inside the square, 0 on its edge: z = -88 in front of the first box gives 4 - 6
        /// = -2, so Top, and z = -78 gives 8, so Floor.
        /// </summary>
        private static float Away(Vector3 box, float x, float z) => MathF.Max(MathF.Abs(x - box.X), MathF.Abs(z - box.Z)) - Half;

        public override float HeightAt(float x, float z) => FromBox(x, z) < 0 ? Top : Floor;
        /// <summary>
        /// Closes a strip one unit wide on either side of each edge, which keeps paths from running
        /// between ground and box. Link ends must lie outside it.
        /// </summary>
        public override bool IsWalkable(float x, float z) => MathF.Abs(FromBox(x, z)) > Edge;
    }
}
