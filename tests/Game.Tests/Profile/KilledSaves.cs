/*
 * Plays a list of deeds, takes a picture of the data folder at every step the file writer reports,
 * and starts a fresh world from each picture as if the game had been killed there. Found() turns
 * such a picture into one text made of profile, level record and preferences. The texts must equal
 * the state before the deed up to some point and the state after it from then on. The deeds run in
 * their listed order on one shared shop and profile, so an earlier one can prepare a later one.
 */
using System.Text;
using Windage.Rewards.Weapons;
using Windage.Tests.Battle.Flow;
using Windage.Ui.Hud.Stock;
using Windage.Ui.Menus.Popups;
using Windage.Ui.Shop;

namespace Windage.Tests.Profile;

/// <summary>However the game ends, the next start finds all of a deed or nothing of it.</summary>
public sealed class KilledSaves : BattleTest
{
    /// <summary>What a player can do that changes more than one thing. Each leaves the game ready for the next.</summary>
    private (string Name, Action Prepare, Action Do)[] Deeds => [
        ("win a level", () => Enter(1, 5), () =>
        {
            State.curScore = 230;
            Battle.MatchEnd();
        }),
        ("take its reward", static () => { }, static () => Shown.ApplyRewardList(3)),
        ("leave a reward behind", () => (UIManager.TempCoins, UIManager.TempDiamonds) = (300, 2), static () => UIManager.HandleTempCurrency()),
        ("buy a weapon", () => Choose(16), () => Assert.True(shop.BuyWeapon(CostData.CurrencyType.Gold))),
        ("upgrade it", () => shop.EnterPanel(PanelState.Upgrade), () => Assert.True(shop.Upgrade(CostData.CurrencyType.Gold))),
        ("buy an offered weapon", static () => Offer(2), static () => World.Current.Scenes.FindComponent<PurchaseSuccess>()!.OnPurchaseClick()),
        ("buy bullets", static () =>
        {
            // Leaves the weapon short of bullets, so that there is something to buy.
            Player.instance.SetWeaponBulletCount(34, 3);
            BuyBulletsPanel.Open(Tables.GetWeaponByid(34)!, Vector3.Zero, static () => { });
        }, static () => World.Current.Scenes.FindComponent<BuyBulletsPanel>()!.btnBuy.Click()),
        ("lose a heart", static () => Player.instance.SetHp(5), static () => Make<FailPanel>("UnPack/FailPanel").OnPhysiclValueChange()),
        ("turn old coins into gold", static () => Player.instance.SetCoins(7), static () => VersionUpgradeAdapter.ReplacementOfmonetarySystem()),
    ];

    /// <summary>
    /// Shared by the deeds: the weapon chosen for buying is still the chosen one when the upgrade
    /// follows.
    /// </summary>
    private readonly WeaponShopData shop;

    public KilledSaves()
    {
        // The preferences must lie in the data folder, or Files() would miss them and a half-saved
        // deed could go unseen.
        PreferenceStore.Open(Path.Combine(AppFolders.Data, "preferences"));
        Player.instance.SetDollars(1_000_000, "");
        Player.instance.AddLevelItem(5, 9);
        shop = new WeaponShopData();
    }

    private static T Make<T>(string template) where T : Component => Engine.Assets.Resources.Load<Engine.Assets.Template>(template)!.Instantiate().Require<T>();

    private static void Offer(int weapon) => Make<PurchaseSuccess>("UnPack/Gain_weaponNew").OnShow(Tables.GetWeaponByid(weapon)!, WeaponUnlockType.RewardBox);

    private void Choose(int weapon)
    {
        // The index counts within the shop's current list, so the panel is set before the list is
        // asked for.
        shop.panelState = PanelState.RangeSniper;
        shop.currentWeaponIndex = shop.GetWeaponDataList().ToList().FindIndex(w => w.weaponID == weapon);
    }

    [Fact]
    public void ADeedIsThereWholeOrNotAtAllWhereverTheGameIsKilled()
    {
        foreach (var (name, prepare, deed) in Deeds)
        {
            prepare();
            World.Step();
            // What the preparation changed must be on disk before the first picture, or it would
            // look like a part of the deed.
            SaveFolder.Current.Commit();
            string before = Found(Files());
            List<Dictionary<string, byte[]>> kills = [];
            // Called during the writing itself, so each picture is what a kill at that very step
            // would leave.
            SafeFile.Reached = _ =>
            {
                Dictionary<string, byte[]> files = Files();
                // Keeps a picture only if some file differs from the last one kept; a file that
                // one lacks compares as empty.
                if (kills.Count == 0 || files.Any(file => !file.Value.AsSpan().SequenceEqual(kills[^1].GetValueOrDefault(file.Key))))
                    kills.Add(files);
            };
            deed();
            World.Step();
            // Taken off before Found() runs, whose own worlds may write files too.
            SafeFile.Reached = null;
            string after = Found(Files());

            // Guards against an empty proof: a deed that changes nothing, or is written in fewer
            // than three distinct pictures, would pass the loop below without showing anything.
            Assert.True(before != after && kills.Count > 2, $"{name}: nothing was saved");
            bool isDone = false;
            foreach (string found in kills.Select(Found))
            {
                // Before, before, after, after is fine. Before, after, before fails, since isDone
                // forbids going back, and a text that equals neither is a half-saved deed.
                Assert.True(found == after || found == before && !isDone, $"{name}: half of it\n{before}\n{found}\n{after}");
                isDone = found == after;
            }
            Assert.True(isDone, name);
        }
    }

    /// <summary>Without those that were not finished: nobody reads them.</summary>
    private static Dictionary<string, byte[]> Files() => Directory.GetFiles(AppFolders.Data).Where(static file => !file.EndsWith(".new", StringComparison.Ordinal))
        .ToDictionary(static file => Path.GetFileName(file), File.ReadAllBytes);

    /// <summary>What a start finds that begins with these files.</summary>
    private string Found(Dictionary<string, byte[]> files)
    {
        DirectoryInfo folder = Directory.CreateTempSubdirectory("windage-killed-");
        foreach (var (name, data) in files)
            File.WriteAllBytes(Path.Combine(folder.FullName, name), data);
        // A new world becomes the current one, so nothing the test holds in memory can stand in
        // for what the files lack.
        _ = new World(seed: 1);
        AppFolders.Data = folder.FullName;
        string found = Describe();
        Assert.Empty(folder.GetFiles("*.damaged"));
        folder.Delete(recursive: true);
        // Makes the test's own world current again. The next Files() reads AppFolders.Data, which
        // must no longer be the folder just deleted.
        World.Enter();
        return found;
    }

    private static string Describe()
    {
        // A file that isn't there counts as empty, so an early picture still gives a text to
        // compare.
        byte[] preferences = SaveFolder.Current.Read(Path.Combine(AppFolders.Data, "preferences"), static _ => null) ?? [];
        byte[] player = SaveFolder.Current.Read(Path.Combine(AppFolders.Data, "player.bin"), static _ => null) ?? [];
        PlayerProxy proxy = PlayerProxy.Instance;
        return $"{PlayerInfo.Parser.ParseFrom(player)}\n{proxy.maxlevel} {string.Join(' ', proxy.GetLevelMedal.Values)}\n{Encoding.UTF8.GetString(preferences)}";
    }
}
