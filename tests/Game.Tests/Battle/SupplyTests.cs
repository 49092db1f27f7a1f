/*
 * Stages a level with a melon and a supply box, the box marked as a fake target, and lets the
 * automatic player fight it through. The battle must end as a win with arrowed at 2.
 */
using Windage.DevTools;
using Windage.Tests.Play;

namespace Windage.Tests.Battle;

public sealed class SupplyTests : GameTest
{
    [Fact]
    public void TheLastBulletMayGoIntoABoxThatHoldsTwo()
    {
        AutoPlayer player = new(World);
        player.Start();
        TargetDataDefine box = StagedLevel.Thing("supplies", 100), melon = StagedLevel.Thing("melon", 100);
        (box.fakeTarget, box.TargetPos, melon.TargetPos, melon.Value) = (1, [11, -23, 129], [-15, -22, 124], 20);
        int level = StagedLevel.WriteBattle(new LevelDefine { fittedWeapon = 4 }, 1, 19, [melon, box]);
        player.Enter(level);
        player.Win();
        Assert.Equal((WinOrLose.Win, 2), (PlayerProxy.Instance.shootParam.winLose, PlayerProxy.Instance.shootParam.arrowed));
    }
}
