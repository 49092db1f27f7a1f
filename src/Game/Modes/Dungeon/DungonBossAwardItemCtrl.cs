/*
 * Passes one award on to the CardItem beside it. Cards of fragments start from the count before
 * the award and play the addition after delayTime, while gold and points are only shown.
 */
using Windage.Rewards;

namespace Windage.Modes.Dungeon;

/// <summary>A card of what a boss leaves.</summary>
[Requires(typeof(CardItem))]
public sealed class DungonBossAwardItemCtrl : Component
{
    private const float Grows = 0.1f, Shrinks = 0.3f;

    private CardItem mCardItem = null!;

    /// <summary>Seconds until the new pieces are counted in.</summary>
    public float delayTime { get; set; } = 2;

    protected override void OnCreated() => mCardItem = Require<CardItem>();

    public void InitWeaponData(int weaponID, int preCount, int addCount)
    {
        mCardItem.InitByWeaponFragment(weaponID, preCount, addCount);
        CountLater();
    }

    public void InitFragmentData(int equipID, int preCount, int addCount)
    {
        mCardItem.InitByEquipmentFragment(equipID, preCount, addCount);
        CountLater();
    }

    public void InitGoldData(int addCount) => mCardItem.InitByGold(addCount);
    public void InitPointData(int addCount) => mCardItem.InitByTalentPoint(addCount);

    /// <summary>
    /// Takes 0.1 and then 0.3 seconds. DungonController destroys the cards 0.5 seconds after
    /// calling this, so longer times here would be cut off.
    /// </summary>
    public void DisapearEffect() => Tween.Scale(Object, new Vector3(1.2f), Grows).Done(() => Tween.Scale(Object, Vector3.Zero, Shrinks));

    private void CountLater() => Tween.Delay(delayTime, () => mCardItem.PlayAddAnimation(), Object);
}
