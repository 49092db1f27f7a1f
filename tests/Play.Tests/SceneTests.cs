/*
 * Opens the test scenes group by group, one test case for each group, and steps each scene 90
 * times in a world of its own. Errors are read from the log and gathered, so one run names the
 * faulty scenes of a group together.
 */
using Windage.DevTools;
using Windage.Engine.Assets;
using Windage.Engine.Scene;

namespace Windage.Play.Tests;

/// <summary>Opens every test scene without a window and lets it live for a moment.</summary>
public sealed class SceneTests
{
    /// <summary>
    /// Runs before Groups is first read, so the game's assembly is loaded when its scenes are
    /// listed.
    /// </summary>
    static SceneTests() => System.Reflection.Assembly.Load("Windage");

    public static TheoryData<string> Groups => [.. TestScenes.All().Select(s => s.Group).Distinct()];

    [Theory, MemberData(nameof(Groups))]
    public void EverySceneOpensAndPlaysWithoutAFault(string group)
    {
        List<string> faults = [];
        foreach (TestScene scene in TestScenes.Under(group + "/"))
        {
            // Scenes of a deeper group have a case of their own.
            if (scene.Group != group)
                continue;
            using World world = new(seed: 1);
            IReadOnlyList<LogLine> lines = Log.During(() =>
            {
                scene.Open();
                for (int i = 0; i < 90; i++)
                {
                    Resources.FinishLoads();
                    world.Step();
                }
            });
            faults.AddRange(lines.Where(l => l.Level == LogLevel.Error).Select(l => $"{scene.Name}: {l.Text}"));
        }
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    }
}
