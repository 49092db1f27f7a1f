/*
 * Runs through a table of screens, each with a scene, the buttons to press and a test of the
 * outcome. Walk starts a fresh game for each row, and Use presses the buttons in order, then waits
 * until the outcome holds. Most outcomes compare a Purse taken before the first press with the one
 * of the moment; the others look at what is on the screen. A row that fails is noted and the next
 * one is tried, so the error at the end lists them together.
 */
using Windage.Config;
using Windage.Config.Rows;
using Windage.Config.Tables;
using Windage.Engine.Scene;
using Windage.Engine.Ui;
using Windage.Profile;
using Windage.Services.State;
using Windage.Ui.Widgets;

namespace Windage.Play.Tests;

/// <summary>
/// Each screen on which something is won, bought or chosen, by itself: a new player opens it, presses what is named, and has to get what it
/// promises. One more screen is one more line.
/// </summary>
internal sealed class ScreenRoad : MouseRoad
{
    /// <summary>Ends an advert that has run.</summary>
    private const string Advert = "AdCard(Clone)/Close";

    /// <summary>Buttons by their words, by their names where they have none, or by their paths.</summary>
    private static readonly (string Scene, string[] Presses, Func<Purse, bool> Outcome)[] Screens =
    [
        ("Prize/Stars over the battle", ["m_aDButton", Advert, "NEXT"], Gives),
        ("Prize/Crown over the battle", ["DOUBLE", Advert, "NEXT"], Gives),
        ("Prize/Supplies", ["GET x4", Advert], Gives),
        ("Prize/Result in the lobby", ["SPIN 3 TIMES", "GET", "LEAVE", "NEXT"], Opens("PLAY")),
        ("Prize/Result with a gold box", ["GET x4", Advert], Gives),
        ("Prize/Result with a chest", ["Right", "BUY IT NOW", "TAKE IT", "NEXT"], Sells),
        ("Prize/Result with gold", ["GET"], Gives),
        ("Prize/Result with an offer", ["BUY IT NOW", "TAKE IT"], Sells),
        ("Prize/Result of a lost level", ["MAP"], Opens("Hunt")),
        ("Prize/Welcome gift", ["OPEN IT", "GET"], Gives),
        ("Prize/Weapon as a gift", ["OPEN IT", "TAKE IT"], Gives),
        ("Prize/Weapon for a task", ["TAKE IT"], Arms),
        ("Prize/Weapon in pieces", ["BUY IT NOW", "TAKE IT"], Sells),
        ("Prize/Weapon unlocked on a card", ["BUY IT NOW", "TAKE IT"], Sells),
        ("Prize/Weapons unlocked on a card", ["SHOP", "BUY", "TAKE IT"], Sells),
        ("Prize/Weapons unlocked", ["Right", "BUY IT NOW", "TAKE IT"], Sells),
        ("Prize/Reward box", ["3 MORE", Advert, "NEXT"], Gives),
        ("Prize/Slot machine", ["SPIN 3 TIMES", "GET"], Gives),
        ("Prize/Lottery", ["DRAW", Advert, "GET"], Gives),
        ("Prize/Lottery with nothing left to gather", ["DRAW", Advert, "GET"], Gives),
        ("Prize/Tasks", ["CLAIM"], Gives),
        ("Prize/Treasure box", ["NEXT", "TAKE IT"], Arms),
        ("Prize/Daily gold", ["WATCH", Advert], Gives),
        ("Prize/Free gold", ["WATCH", Advert], Gives),
        ("Prize/No stamina", ["FILL ALL", Advert], static _ => Player.instance.hp > 1),
        ("Prize/Advert announced", [], static _ => World.Current.Scenes.Find("InterstitialEnterTip(Clone)/node/tipWords") is { ActiveInTree: true }),
        ("Prize/Weapons for adverts", ["WATCH", Advert], Gives),
        ("Prize/Backpack", ["Trapper", "BUY", "TAKE IT"], Sells),
        ("Prize/Backpack in a strip", ["Fieldmark", "EQUIP"], Arms),
        ("Prize/Shop", ["ShopPanel(Clone)/Page/Tabs/Rifles"], Opens("Fieldmark")),
        ("Prize/More power", ["IMPROVE"], Sells),
        ("Prize/Box before a level", ["OPEN"], Opens("PLAY")),
        ("Prize/Articles", ["Articles(Clone)/Articles/Content/ArticleGrid(Clone)"], static _ => World.Current.Scenes.FindComponents<ArticleItem>().Count == 2),
        ("Prize/Flying icons", [], static _ => World.Current.Scenes.Find("FlightPanel(Clone)/Gold/Value")?.Get<Label>()?.Text == "350"),
        ("Menu/Before a level", ["PLAY"], Opens("UPGRADE")),
        ("Menu/Before a level with a free draw", ["DRAW"], Opens("PLAY")),
        ("Prize/Before a level", ["bgBtn", "WATCH", Advert], Gives),
        ("Prize/Before a level with a reel", ["DRAW", "btn_close"], static _ => RewardRandomInfo.GetRewardItemID(13) > 0),
        ("Practice/Better for an advert", ["Ad", Advert], Gives),
        ("Practice/Next weapon", ["BUY", "Nice"], Arms),
        ("Practice/Victory", ["Double", Advert, "The range"], Gives),
        ("Guidance/Lesson", ["GOT IT"], static _ => World.Current.Scenes.Find("NewGuidance(Clone)") is null),
        ("Guidance/Spare her", ["SPARE HER!"], static _ => World.Current.Scenes.Find("ObstacleCue(Clone)") is null),
    ];

    /// <summary>
    /// Seconds of the game's time: Settles lets a screen come to rest before its picture, and
    /// Patience replaces the usual 60, so that many broken rows don't take too long.
    /// </summary>
    private const float Settles = 0.5f, Patience = 15;

    private readonly List<string> faults = [];

    /// <summary>
    /// Empty, so Play begins no scene by itself; Walk does so for each row.
    /// </summary>
    protected override string Scene => "";
    /// <summary>
    /// The count of ticks doesn't come to a multiple of this within a run, so pictures are the only
    /// drawing.
    /// </summary>
    protected override int TicksByPicture => int.MaxValue;

    /// <summary>
    /// Looks at the screen alone: the promise is kept once something of that name or word can be
    /// pressed.
    /// </summary>
    private static Func<Purse, bool> Opens(string button) => _ => Find(button) is not null;

    /// <summary>
    /// Either gain is enough, as some rows give gold and others things.
    /// </summary>
    private static bool Gives(Purse before) => Purse.Now is var now && (now.Gold > before.Gold || now.Goods > before.Goods);
    /// <summary>
    /// Both must hold: gold that goes without anything in return is no sale, nor is a gift.
    /// </summary>
    private static bool Sells(Purse before) => Purse.Now is var now && now.Gold < before.Gold && now.Goods > before.Goods;
    private static bool Arms(Purse before) => Purse.Now.InHand != before.InHand;

    protected override void Walk()
    {
        foreach (var (scene, presses, outcome) in Screens)
        {
            try
            {
                // Ends the game of the row before and deletes its files, so nothing won there
                // helps here.
                Begin(scene);
                // "Prize/Lottery" gives its picture the name "Lottery", since a slash would point
                // to another folder.
                Use(scene[(scene.IndexOf('/') + 1)..], presses, outcome);
            }
            catch (InvalidOperationException fault)
            {
                // Expect and Click throw this type when the game doesn't do as it should. Any
                // other exception ends the whole walk.
                faults.Add($"{scene}: {fault.Message}");
            }
        }
        Expect(faults.Count == 0, string.Join("\n", faults));
    }

    private void Use(string name, string[] presses, Func<Purse, bool> outcome)
    {
        Purse? before = null;
        foreach (string press in presses)
        {
            Wait(() => Find(press) is not null, $"'{press}' can't be pressed", Patience);
            // Taken once, when the first button is ready, so that what the screen gave while
            // opening doesn't count. Later presses keep it: in DOUBLE, advert, NEXT the gain is
            // measured from before DOUBLE.
            before ??= Purse.Now;
            // The advert's own button is pressed at once and without a picture.
            if (press != Advert)
            {
                Pass(Settles);
                Picture(name);
            }
            // Looked up anew, because the screen may have changed while it settled.
            Click(Find(press)!);
        }
        // Without presses there is no purse, and an empty one stands in; the two rows of that kind
        // don't look at it. The outcome is asked again at each tick, as a gain may come late.
        Wait(() => outcome(before ?? default), "it doesn't keep its promise", Patience);
        if (presses.Length == 0)
            Picture(name);
    }

    /// <summary>
    /// Finds what a player could press now, or null. Words with a slash are a path, and what lies
    /// there needn't be a Button. Other words match the name of a button or the first label in it,
    /// and the first button that is both enabled and within reach is taken.
    /// </summary>
    private static SceneObject? Find(string said)
    {
        if (said.Contains('/'))
            return World.Current.Scenes.Find(said) is { } found && UiTouch.Reach(found) is not null ? found : null;
        return World.Current.Scenes.FindComponents<Button>()
            .Find(button => button.CanBePressed && (button.Object.Name == said || button.Object.GetInChildren<Label>()?.Text == said) && UiTouch.Reach(button.Object) is not null)?.Object;
    }

    /// <summary>What a player has.</summary>
    /// <param name="Gold">With what waits for the map.</param>
    /// <param name="Goods">Weapons, pieces, upgrades and things to take along.</param>
    /// <param name="InHand">The weapons in use.</param>
    private readonly record struct Purse(int Gold, int Goods, int InHand)
    {
        /// <summary>
        /// An owned weapon counts 1000 in place of its pieces, so putting one together still raises
        /// Goods: 30 pieces that become a weapon change 30 into 1000.
        /// </summary>
        private const int Weapon = 1000;

        public static Purse Now
        {
            get
            {
                Player player = Player.instance;
                TableData tables = DataManager.Instance.csvData;
                // Pieces of equipment, and the things to take along with the numbers 1 to 20.
                int goods = tables.MateEquipment.Sum(row => player.GetEquipmentFragments(row.ID)) + Enumerable.Range(1, 20).Sum(player.GetLevelItemCountByID);
                foreach (WeaponDefine row in tables.Weapon)
                    goods += player.GetWeaponAttributeSumLevel(row.id) + (player.IsWeaponOwn(row.id) ? Weapon : player.GetFragmentCounts(row.id));
                // Coins still waiting for the map count as gold already, so a prize shows before
                // it is paid in. InHand adds up the ids of the weapons in use: changing weapon 3
                // for weapon 5 raises it by 2.
                return new Purse(player.dollars + UIManager.TempCoins, goods, tables.Weapon.Where(row => player.IsWeaponInUse(row.id)).Sum(static row => row.id));
            }
        }
    }
}
