/*
 * Stages eight animals in a valley and plays one plot with them. Chosen holds an animal and a
 * plot, which decide the rows written in OnStart, what the camera does in LateTick and whether
 * Shoot runs. The two meet in watched: OnStart sets it for "near" and "young", Shoot sets it when
 * it strikes, and "graze" leaves it null, so that the camera stays still.
 */
using System.Collections;
using Windage.Engine.Rendering.Fields;

namespace Windage.DevTools.Scenes;

/// <summary>
/// A herd in a field, built from rows as battles build it: it grazes, one animal is shot, the others hear it. "near" goes along with one of them,
/// "kill" strikes the heart, "wound" a leg, "attack" makes the wounded one come for the shooter. "young" ones go with their mothers.
/// </summary>
[TestSceneFamily("Hunt", Settles = 4)]
public sealed class HuntScenes : Component, ITestSceneFamily
{
    private const int Herd = 8;
    private static readonly string[] Plots = ["graze", "near", "kill", "wound", "attack"];

    private TargetManager targets = null!;
    private SceneObject eye = null!;
    private Vector3 middle;
    private TargetObject? watched;

    /// <summary>
    /// Only the deer gets "young"; for the others the added plot is null and is filtered out. That
    /// makes six names for the deer and five for each other animal.
    /// </summary>
    public static IEnumerable<string> Names => from animal in (string[])["deer", "boar", "wolf", "bear"] from plot in Plots.Append(animal == "deer" ? "young" : null) where plot is not null select $"{animal} {plot}";

    [Hidden] public string Chosen { get; set; } = "";

    /// <summary>
    /// "deer kill" gives "deer" here and "kill" in Plot. A name without a space would make Plot
    /// throw.
    /// </summary>
    private string Animal => Chosen.Split(' ')[0];
    private string Plot => Chosen.Split(' ')[1];

    protected override void OnStart()
    {
        Field field = new SceneObject("Field", Object).Add(new Field { Place = "Valley" });
        Object.Add<ObjectPool>();
        middle = field.At(0, 120);
        eye = new("Eye", Object) { Tag = "MainCamera", Position = field.At(0, 40) + new Vector3(0, 14, 0) };
        eye.Add<Camera>().FieldOfView = 30;
        eye.LookAt(middle + new Vector3(0, 4, 0));

        List<TargetDataDefine> rows = [];
        for (int i = 0; i < Herd; i++)
        {
            // Two rows of four around the middle: i = 0 stands at x -30 and z -13, i = 7 at x 30
            // and z 13. The division i / 4 is a whole-number one and gives the row.
            Vector3 at = middle + new Vector3((i % 4 - 1.5f) * 20, 0, (i / 4 - 0.5f) * 26);
            // In "young", even indices are does and odd ones fawns. "attack" swaps the weights of
            // attack and escape. The position is written in the invariant culture because a
            // decimal comma would be mistaken for the comma between coordinates.
            rows.Add(new TargetDataDefine
            {
                ResourceName = Plot == "young" ? i % 2 == 0 ? "doe" : "fawn" : Animal, Type = 1, Attrib = (int)TargetAttribs.DeadNextRound, Life = 100, Value = 100, MoveSpeed = 1,
                AttackWeight = Plot == "attack" ? 1 : 0, EscapeWeight = Plot == "attack" ? 0 : 1, ReturnWeight = 100,
                hitPower = 1, deadPower = 1, deadGlobalPower = 0.3f, runDeadGlobalPower = 0.5f, deadGlobalDirY = 0.1f,
                Position = FormattableString.Invariant($"{at.X},{at.Y},{at.Z}"), Rotation = $"0,{70 + i * 137},0",
            });
        }
        // The ways out are in place before the level that may use them is built.
        BattleDataSource.Instance.escapePointDataArray = [new(field.At(-130, 190)), new(field.At(130, 200)), new(field.At(20, 290))];
        targets = StagedLevel.Build(StagedLevel.Write(new LevelDefine(), rows));
        EventBus.Broadcast("CameraAnimationEnd");
        // The second row is followed, which in "young" is a fawn.
        if (Plot is "near" or "young")
            watched = targets.targets[1];
        else if (Plot != "graze")
            StartRoutine(Shoot());
    }

    protected override void LateTick()
    {
        if (watched is { m_objShape: { } model } && model.Active && Plot != "kill")
        {
            // These plots move the camera along with the animal. "attack" leaves it standing and
            // only turns it, and "kill" does not get this far.
            if (Plot is "near" or "young" or "wound")
                eye.Position = model.Position + new Vector3(10, 11, -34);
            eye.LookAt(model.Position + new Vector3(0, 4, 0));
        }
    }

    private IEnumerator Shoot()
    {
        yield return Wait.Seconds(5);
        // Takes the target nearest to the middle of the herd. With no targets MinBy gives null,
        // and the next line fails.
        TargetObject struck = targets.foundRealTarget(0).MinBy(t => Vector3.Distance(t.getWorldPos(), middle))!;
        SceneObject zone = struck.m_objShape.FindDeep(Plot == "kill" ? "heart" : "leg")!;
        // Until now watched was null, so the camera begins to follow at the moment of the strike.
        watched = struck;
        // The heart is struck with 100, as much as the Life in the rows; a leg with 30, so that
        // the animal can go on with its plot.
        StagedLevel.Strike(struck, zone.Require<Collider>(), eye.Position, Plot == "kill" ? 100 : 30);
        // The others are alerted only after the strike, and those without a normalBehavior are
        // passed over.
        foreach (TargetObject other in targets.foundRealTarget(0))
            if (other != struck && other.normalBehavior)
                other.normalBehavior.Alert();
    }
}
