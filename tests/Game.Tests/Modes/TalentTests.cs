/*
 * Draws talents through a new TalentController panel each time until all stand at the table's
 * highest levels, and checks by the points spent that further draws cost nothing.
 */
using Windage.Modes.Talents;
using Windage.Tests.Profile;

namespace Windage.Tests.Modes;

public sealed class TalentTests : ProfileTest
{
    [Fact]
    public void EachDrawRaisesATalentUntilAllAreAtTheirHighest()
    {
        TableData tables = DataManager.Instance.csvData;
        int most = tables.Talent.Sum(static talent => talent.maxLevel), paid = 0;
        Player.SetTalentPoint(10_000);
        // Two draws more than there are levels: were most 3, draws 0 to 2 must cost points, 3 and
        // 4 must not.
        for (int draw = 0; draw < most + 2; draw++)
        {
            TalentController panel = Resources.Load<Template>("Prefabs/UI/TalentCanvas")!.Instantiate().Require<TalentController>();
            World.Run(0.1f);
            panel.OnPressBtn();
            panel.Object.Destroy();
            int now = 10_000 - Player.GetTalentPoint();
            Assert.Equal(draw < most, now > paid);
            paid = now;
        }
        Assert.All(tables.Talent, static talent => Assert.Equal(talent.maxLevel, Player.GetTalentSkills(talent.ID)));
    }
}
