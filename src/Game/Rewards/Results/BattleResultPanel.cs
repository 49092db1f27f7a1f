/*
 * Plays the won level's step along a path of ten dots, then hands over to the buttons. ShowWin
 * places the rewards and the marker; a newly won level moves the marker first and then goes
 * through RewardAnim, an older one goes to KeysAnim after a short wait. KeysAnim flies a dropped
 * key to its rack and may open the slot machine. These routes end in BtnEnabled, which shows the
 * buttons and remembers that the level was seen.
 */
using Windage.Rewards.Boxes;

namespace Windage.Rewards.Results;

/// <summary>
/// A result that is shown in the lobby: a path of ten levels with what waits on it. The player moves on by one, takes what lies there, and three keys
/// start the machine of lights.
/// </summary>
public sealed class BattleResultPanel : LobbyResult
{
    private const int Dots = 10;
    private const float StepTime = 0.5f, KeyTime = 0.4f;

    /// <summary>
    /// Dots on the path, not level numbers: levels 11, 14 and 17 carry keys just as 1, 4 and 7 do.
    /// </summary>
    private static readonly int[] KeyRewardLevels = [1, 4, 7];

    private readonly List<(int Dot, BattleResultItem Item)> Items = [];
    [Child("WinState/Path/Road")] public Trail Road { get; set; } = null!;
    [Child("WinState/Path/Container")] public SceneObject Container { get; set; } = null!;
    [Child("WinState/Path/PosItem")] public SceneObject PosItem { get; set; } = null!;
    [Child("WinState/Rack/Keys")] public SceneObject KeyRack { get; set; } = null!;
    [Child("WinState/Rack/KeyImg")] public SceneObject KeyImg { get; set; } = null!;

    /// <summary>Where the farthest level won lies on the path, 1 to 10.</summary>
    private int IndexLevel => (MaxLevel + Dots - 1) % Dots + 1;

    /// <summary>The player has just come there, and hasn't seen it yet.</summary>
    private bool isNewLevel;

    /// <summary>
    /// Keeps the parachute away while the farthest level lies on a dot with a prize.
    /// </summary>
    protected override bool HasPrize => IndexLevel == Dots || KeyRewardLevels.Contains(IndexLevel);

    /// <summary>In the box at the end; where no weapon waits there and nothing else is given, there is none.</summary>
    private int EndWeapon => UIManager.rewardWeaponList.ElementAtOrDefault((MaxLevel - 1) / Dots);
    private static bool HasBoxes => StateLinks.Instance.Switches.IsOpenTask;

    // ---- the path

    protected override void ShowWin()
    {
        // New means the farthest level was the one just played and the saved mark is still below
        // it. BtnEnabled raises that mark only at the end, so a panel closed earlier plays the
        // step again next time.
        isNewLevel = MaxLevel == CurrLevel && Preferences.GetInt(Global.rewardMaxLevel, 0) < MaxLevel;
        if (EndWeapon > 0)
            CreateItem(Dots, BattleResultItem.SettleRewardType.Weapon, EndWeapon);
        else if (HasBoxes)
            CreateItem(Dots, BattleResultItem.SettleRewardType.Box);
        foreach (int dot in KeyRewardLevels)
            CreateItem(dot, BattleResultItem.SettleRewardType.Key);
        // A new level starts one dot back; on the first dot of a path that is 0, the very start of
        // the road.
        Stand(isNewLevel ? IndexLevel - 1 : IndexLevel);
        // A key from this battle is his already, and flies there yet.
        UpdateKeyUI(Player.instance.Keys - (ShootParam.dropKey ? 1 : 0));
        if (!isNewLevel)
        {
            Tween.Delay(StepTime, KeysAnim, Object);
            return;
        }
        // Stand receives fractions of a dot here, which is why it and Place take a float.
        Tween.Value(IndexLevel - 1, IndexLevel, StepTime, Stand, Object).After(StepTime).With(Ease.InOutCubic).Done(RewardAnim);
    }

    private void CreateItem(int dot, BattleResultItem.SettleRewardType type, int weapon = 0)
    {
        BattleResultItem item = Resources.Load<Template>("UnPack/BattleResultItem")!.Instantiate(Container).Require<BattleResultItem>();
        item.Object.Rect!.Anchored = Place(dot);
        item.Init(type, weapon);
        // The level that the dot stands for on the current path: with MaxLevel 23, dot 4 gives 22
        // / 10 * 10 + 4 = 24.
        int level = (MaxLevel - 1) / Dots * Dots + dot;
        // Keys go by the player's own record, since a level can be won without its key. Other
        // rewards count as taken below MaxLevel; the one at MaxLevel stays open while the level is
        // new, so that RewardAnim can open it.
        item.State(type == BattleResultItem.SettleRewardType.Key ? Player.instance.IsGetKey(level) : level < MaxLevel || level == MaxLevel && !isNewLevel);
        Items.Add((dot, item));
    }

    private Vector2 Place(float dot) => Road.PointAt(dot / Dots) - Road.Object.Rect!.Size / 2;

    private void Stand(float dot)
    {
        Road.Amount = dot / Dots;
        PosItem.Rect!.Anchored = Place(dot) + new Vector2(0, 46);
    }

    private void RewardAnim()
    {
        // Find gives a default pair when the dot is empty, so its Item is null and the pattern
        // fails. Only the last dot's reward opens here; keys follow in KeysAnim.
        if (Items.Find(each => each.Dot == IndexLevel).Item is { } item && IndexLevel == Dots)
            item.Play();
        KeysAnim();
    }

    // ---- keys

    private void UpdateKeyUI(int keys)
    {
        for (int i = 0; i < KeyRack.ChildCount; i++)
            KeyRack.Child(i)["Lit"].Active = i < keys;
    }

    private void KeysAnim()
    {
        if (!ShootParam.dropKey)
        {
            BtnEnabled();
            return;
        }
        int keys = Player.instance.Keys;
        // The count includes the new key, so with 2 keys it flies to child 1. The clamp keeps the
        // index within the rack at 0 keys or at more than it has slots.
        SceneObject slot = KeyRack.Child(Math.Clamp(keys - 1, 0, KeyRack.ChildCount - 1));
        KeyImg.Active = true;
        KeyImg.Rect!.Anchored = KeyImg.Parent!.Rect!.FromScreen(PosItem.Rect!.ScreenPoint);
        SoundManager.Instance.Play(GlobalConstans.UI_STAGE_INFO);
        Tween.MoveAnchored(KeyImg, KeyImg.Parent.Rect.FromScreen(slot.Rect!.ScreenPoint), KeyTime).With(Ease.InOutCubic).Done(() =>
        {
            KeyImg.Active = false;
            SoundManager.Instance.Play(GlobalConstans.SE_GETCURRENCY);
            UpdateKeyUI(keys);
            if (keys >= SlotMachineView.Keys)
                ShowSlotMachine();
            else
                BtnEnabled();
        });
    }

    private void ShowSlotMachine()
    {
        UIManager.CancelCurrRoutine();
        // The buttons stay hidden until the machine calls back. The panel may be gone by then, and
        // the keys are read afresh because the count may have changed.
        SlotMachineView.Open(() =>
        {
            if (!this)
                return;
            UpdateKeyUI(Player.instance.Keys);
            BtnEnabled();
        });
    }

    private void BtnEnabled()
    {
        if (!this)
            return;
        Buttons.Active = true;
        PlayParachuteAni();
        if (!isNewLevel)
            return;
        Preferences.SetInt(Global.rewardMaxLevel, MaxLevel);
        // A box comes only on the tenth dot, when no weapon waits there and boxes are switched on.
        // Its way on is the same as that of the next button.
        bool hasBox = IndexLevel == Dots && EndWeapon == 0 && HasBoxes;
        if (hasBox && Resources.Load<Template>("UnPack/RewardBoxView")?.Instantiate().GetInChildren<RewardBoxViwe>() is { } box)
            box.OnNextLevelAction = enterLevelOnClick;
    }
}
