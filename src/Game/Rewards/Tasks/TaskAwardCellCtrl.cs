/*
 * Shows one box of the points strip and hands out its prize. TaskPanel builds a cell per award row
 * and calls InitData, which must come first, since the rest reads mAwardData. After a task is
 * claimed the panel calls RefreshAwardState on each cell. The paid state lives in Player, so a box
 * paid earlier comes up already masked.
 */
namespace Windage.Rewards.Tasks;

/// <summary>A box that opens by itself once the player has so many task points.</summary>
public sealed class TaskAwardCellCtrl : Component
{
    private enum TaskAwardExchangeType { Gold, Weapon }

    private TaskAwardDefine mAwardData = null!;

    [Child] public Image Icon { get; set; } = null!;
    [Child] public Label mGoldNum { get; set; } = null!;
    [Child] public Label mPointNum { get; set; } = null!;
    [Child] public SceneObject mMaskOk { get; set; } = null!;

    private bool IsWeapon => (TaskAwardExchangeType)mAwardData.ExchangeType == TaskAwardExchangeType.Weapon;

    public void InitData(TaskAwardDefine row)
    {
        mAwardData = row;
        Icon.Sprite = Resources.Load<Sprite>(IsWeapon ? $"Weapon/WeaponDiagram/{row.ExchangeParam1}" : "coin");
        mGoldNum.Text = IsWeapon ? "" : $"{row.ExchangeParam2}";
        mPointNum.Text = $"{row.ExchangePoint}";
        mMaskOk.Active = Player.instance.GetTaskAwardState(row.ID) > 0;
    }

    /// <summary>Pays when it is due, and tells what: a weapon, or gold that waits to be paid.</summary>
    public bool RefreshAwardState(out int weapon)
    {
        weapon = 0;
        // Paid boxes and boxes still short of points stop here, so calling this again after a
        // payment changes nothing.
        if (Player.instance.GetTaskAwardState(mAwardData.ID) > 0 || Player.instance.GetTaskSumPoint() < mAwardData.ExchangePoint)
            return false;
        Player.instance.UpdateTaskAwardState(mAwardData.ID, 1);
        // A weapon the player already owns falls through to the gold branch and pays
        // ExchangeParam2; weapon then stays 0, which the caller reads as gold.
        if (IsWeapon && !Player.instance.IsWeaponOwn(mAwardData.ExchangeParam1))
        {
            weapon = mAwardData.ExchangeParam1;
            Player.instance.SetWeaponOwn(weapon);
            Player.instance.SetWeaponInUse(weapon);
        }
        else
        {
            UIManager.TempCoins += mAwardData.ExchangeParam2;
        }
        mMaskOk.Active = true;
        Require<ClipPlayer>().Play("opens");
        return true;
    }
}
