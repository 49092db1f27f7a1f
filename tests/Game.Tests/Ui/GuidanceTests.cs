/*
 * Checks the pieces that guide a new player: the list of wished attributes, the cue about an
 * obstacle and the figure that acts out its words. Make builds a panel from its template, and the
 * tests then drive it directly and let the world run where something needs time.
 */
using Windage.Ui.Hud.Pieces;
using Windage.Ui.Menus.Entry;

namespace Windage.Tests.Ui;

/// <summary>What explains the game to new players.</summary>
public sealed class GuidanceTests : GameTest
{
    private static T Make<T>(string panel) where T : Component => Resources.Load<Template>(panel)!.Instantiate().Require<T>();

    /// <summary>
    /// Rows stand 144 apart around the middle: one at 0, two at -72 and 72, three at -144, 0 and
    /// 144.
    /// </summary>
    [Theory, InlineData(new float[] { 0 }), InlineData(new float[] { -72, 72 }), InlineData(new float[] { -144, 0, 144 })]
    public void WishesStandCentredAndTheRestHides(float[] places)
    {
        LevelInfoPanel panel = Make<LevelInfoPanel>("UnPack/LevelInfo");
        // The first wish is met and made with 4, which shows as "60"; the others are unmet and
        // made with 2, which shows as "61%".
        panel.SetAttributeData([.. places.Select(static (_, i) => new LevelUIData.Attribute(60 + i, "Zoom", i == 0 ? 4 : 2, i == 0))]);
        RecommendedAttribute[] rows = panel.GetRecommendedAttributeArray();
        Assert.Equal(places, rows.Where(static r => r.Object.Active).Select(static r => r.Object.Rect!.Anchored.X));
        Assert.Equal(("60", panel.m_attributeValueOK), (rows[0].GetValue(), rows[0].GetColor()));
        if (places.Length > 1)
            Assert.Equal(("61%", panel.m_attributeValueNoOK), (rows[1].GetValue(), rows[1].GetColor()));
    }

    [Theory, InlineData(TargetController.ObstacleType.CSObstacle, 0f), InlineData(TargetController.ObstacleType.Woman, 2f)]
    public void ACueEndsWithATapAndWithAHeartForWhoIsToBeSpared(TargetController.ObstacleType kind, float after)
    {
        TargetController zones = new SceneObject("Obstacle").Add(new TargetController { TcType = kind, promptType = TargetController.TargetPromptType.ForbidAttack });
        ObstacleInfo cue = Make<ObstacleInfo>("UnPack/ObstacleCue");
        int done = 0;
        cue.ShowObstacleCue("robber", zones, () => done++);
        World.Run(0.1f);
        cue.OnCloseExhibition();
        // A second tap while the cue is closing must not report the end twice.
        cue.OnCloseExhibition();
        // Half of the time is checked first: with 0 seconds the end has already been reported,
        // with 2 it must still be open after one.
        World.Run(after * 0.5f);
        Assert.Equal(after == 0 ? 1 : 0, done);
        World.Run(after + 1);
        Assert.Equal((1, true), (done, cue.IsDestroyed));
    }

    [Theory, InlineData(0, "Idle"), InlineData(1, "Welcome"), InlineData(2, "Shoot"), InlineData(3, "Spare"), InlineData(4, "Idle")]
    public void TheGuideShowsWhatHisWordsSay(int step, string state)
    {
        SceneObject guide = Resources.Load<Template>("Prefabs/Obstacle/Woman_Warrior 1")!.Instantiate();
        // The step is sent by method name, and the animator gets 0.2 seconds to change. Steps 0
        // and 4 both show Idle.
        Messages.Send(guide, nameof(GuideModelCtrl.SetModelState), step);
        World.Run(0.2f);
        Assert.Equal(state, guide.GetInChildren<Animator>()!.State);
    }
}
