using System.Collections;

namespace Windage.Battle.Flow;

// Sight for warmth, through the scope only, for as long as its battery lasts.
public sealed partial class BattleDataSource
{
    public const int BatteryItem = 9;
    private const float BatteryTick = 0.1f;

    private bool s_openThermal, s_scopeActive;
    private CallBackCountDown? s_infraredBattery;

    /// <summary>Not with shotguns, which have no scope.</summary>
    public static bool OffersThermal => GlobalDataSource.Instance.currentLevelID >= GlobalConstans.CanUseThermal && !GlobalDataSource.Instance.weaponType.IsShotgun();

    /// <summary>The player wants it.</summary>
    public bool openThermal
    {
        get => s_openThermal;
        set
        {
            s_openThermal = value;
            SetThermal(s_openThermal && s_scopeActive);
        }
    }

    /// <summary>The player looks through the scope.</summary>
    public bool scopeActive
    {
        get => s_scopeActive;
        set
        {
            s_scopeActive = value;
            SetThermal(s_openThermal && s_scopeActive);
        }
    }

    /// <summary>The share of the battery that is left.</summary>
    public float thermalTime => s_infraredBattery is { } battery ? 1 - battery.passTime / battery.timeLength : 0;

    /// <summary>One picture as the sight shows it, behind the loading screen: in the middle of a hunt the first one would take a third of a second.</summary>
    public IEnumerator RehearseThermal()
    {
        mainCamera = Camera.Main;
        s_openThermal = true;
        scopeActive = true;
        yield return null;
        s_openThermal = false;
        scopeActive = false;
    }

    public void SetThermal(bool on)
    {
        targetManager?.HandleThermal();
        if (mainCamera && mainCamera.Get<ThermalTest>() is { } sight)
            sight.Enabled = on;
        EventBus.Broadcast("SetMaterialColor", on);
        TimerSystemManager.Instance.SetTimerSystemTimeScale(TimerSystemId.Infrared_Battery, on ? 1 : 0);
    }

    /// <summary>While the battle is paused the battery keeps what it has.</summary>
    public void HoldBattery(bool hold) =>
        TimerSystemManager.Instance.SetTimerSystemTimeScale(TimerSystemId.Infrared_Battery, !hold && s_openThermal && s_scopeActive ? 1 : 0);

    /// <summary>Puts a full battery in; each but a free one is taken from the player's items.</summary>
    public void CreatOneBattery(bool isFree)
    {
        if (s_infraredBattery is { } old)
            TimerSystemManager.Instance.RemoveTimer(TimerSystemId.Infrared_Battery, old);
        float length = LevelItemManager.GetLevelItemsByID(BatteryItem).itemParam1;
        s_infraredBattery = new CallBackCountDown(length, BatteryTick,
            (float left) => Tell(UIMessageContent.UpdateBatteryElectricQuantity, left / length), static () => Tell(UIMessageContent.ElectricQuantityDepletion));
        TimerSystemManager.Instance.AddTimer(TimerSystemId.Infrared_Battery, s_infraredBattery);
        TimerSystemManager.Instance.SetTimerSystemTimeScale(TimerSystemId.Infrared_Battery, 0);
        if (!isFree)
            Player.instance.AddLevelItem(BatteryItem, -1);
    }
}
