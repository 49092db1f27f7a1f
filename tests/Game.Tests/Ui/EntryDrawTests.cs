/*
 * Draws the reel 200 times for a level and checks that each prize fits it, then once more with all
 * weapons owned. Prize ids below 100 are looked up as weapons and must match the level's kind and
 * its least power.
 */
using Windage.Tests.Profile;
using Windage.Ui.Menus.Entry;

namespace Windage.Tests.Ui;

/// <summary>What the reel before a level may bring.</summary>
public sealed class EntryDrawTests : ProfileTest
{
    [Theory, InlineData(13), InlineData(16), InlineData(28)]
    public void AReelGivesWeaponsThatTheLevelTakesAndThePlayerLacks(int id)
    {
        TableData tables = DataManager.Instance.csvData;
        LevelDefine level = tables.GetLevelByID(id)!;
        Dice dice = new(id);
        HashSet<LotteryResults> seen = [];
        for (int i = 0; i < 200; i++)
        {
            // The count goes round from 1 to 5, so each value is tried 40 times.
            EntryDraw draw = new(level, count: 1 + i % 5, dice);
            // The reel has seven places and the prize stands in the middle one, at index 3.
            Assert.Equal((7, draw.rewardItemId), (draw.Reel.Length, draw.Reel[3]));
            Assert.Contains(draw.displayItemId, draw.Reel);
            seen.Add(RewardRandomInfo.GetRewardType(draw.rewardItemId));
            if (draw.rewardItemId >= 100)
                continue;
            WeaponDefine weapon = tables.GetWeaponByid(draw.rewardItemId)!;
            Assert.Equal((level.fittedWeapon, true), (weapon.weaponType, EntryDraw.PowerOf(weapon) >= level.AttributeValueData[0]));
        }
        // Both kinds of prize must turn up within the 200 draws, and nothing else may.
        Assert.Equal([LotteryResults.RewardWeapon, LotteryResults.RewardBuff], seen.Order());
        // With all of them owned there is still gold.
        foreach (WeaponDefine weapon in tables.Weapon)
            Player.SetWeaponOwn(weapon.id);
        // Owned weapons drop out of the draw, so the id has to lie in the range from 100 to 200.
        Assert.InRange(new EntryDraw(level, 1, dice).rewardItemId, 100, 200);
    }
}
