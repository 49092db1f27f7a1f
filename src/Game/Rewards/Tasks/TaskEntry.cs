/*
 * Connects battle and profile events to TaskManager when the object is created. Most events become
 * a condition and an amount for UpdateTaskPrograss. A raised level calls Init instead, since it
 * may unlock further tasks.
 */
namespace Windage.Rewards.Tasks;

/// <summary>Stands on the start-up object: lets the tasks hear what the player does.</summary>
public sealed class TaskEntry : Component
{
    protected override void OnCreated()
    {
        BattleLinks.Instance.UpdateTaskPrograss = TaskManager.Instance.UpdateTaskPrograss;
        ProfileLinks profile = ProfileLinks.Current;
        // A change of -50 counts as 50 spent. A change of 0 lands on the spending side and moves
        // nothing, because Counts returns 0.
        profile.GoldChanged += static (change, _, _) => TaskManager.Instance.UpdateTaskPrograss(change > 0 ? TaskConditionType.GetGoldNum : TaskConditionType.UseGoldNum, Math.Abs(change));
        profile.WeaponOwned += static () => TaskManager.Instance.UpdateTaskPrograss(TaskConditionType.OwnWeaponNum, 0);
        profile.LevelRaised += static _ => TaskManager.Instance.Init();
        profile.MedalRaised += static (stars, crowns) =>
        {
            TaskManager.Instance.UpdateTaskPrograss(TaskConditionType.StarNum, stars);
            TaskManager.Instance.UpdateTaskPrograss(TaskConditionType.CrownNum, crowns);
        };
    }
}
