/*
 * Fills a prize card in one of two ways and then animates it. Gold, talent points and level items
 * go through ShowWhole, which turns the card green at once and hides the slider. Weapon and
 * equipment pieces go through ShowPieces, which sets the counts before and after and draws the
 * slider at the first. PlayAddAnimation then runs the slider to the second and completes the card
 * if that is the maximum. OnAddCount raises the total later on, going on from where the last count
 * was to end, so the card has to be filled before either is called.
 */
namespace Windage.Rewards;

/// <summary>A card that shows one thing won. Of what is gathered in pieces it tells how many there are, and turns green with the last. It grants nothing.</summary>
public sealed class CardItem : Component
{
    private const float CountTime = 0.4f;
    private const string Reveals = "ShowLotteryCard";

    private static readonly Color textBlueColor = new(146 / 255f, 215 / 255f, 1), textWholeColor = new(1, 0.95f, 0.84f);

    /// <summary>
    /// The total won that the card tells now; OnAddCount measures a new total against it.
    /// </summary>
    private int mAddCount;
    private bool isNotFragment;
    private Tween? ltd;

    [Child("Body/bgImg")] public Image bgImg { get; set; } = null!;
    [Child("Body/icon")] public Image icon { get; set; } = null!;
    [Child("Body/levelImg")] public Image levelImg { get; set; } = null!;
    [Child("Body/textName")] public Label textName { get; set; } = null!;
    [Child("Body/textCount")] public Label textCount { get; set; } = null!;
    [Child("Body/mSlider")] public SceneObject mSlider { get; set; } = null!;
    [Child("Body/goPressGreen")] public SceneObject goPressGreen { get; set; } = null!;

    /// <summary>The card of what is whole.</summary>
    public Sprite? bgGreen { get; set; }

    /// <summary>Pieces before and after, and how many make the whole.</summary>
    [Hidden] public int preCount { get; private set; }
    [Hidden] public int targetCount { get; private set; }
    [Hidden] public int maxCount { get; private set; }

    private static TableData Tables => DataManager.Instance.csvData;

    protected override void OnDestroyed() => ltd?.Cancel();

    /// <summary>Shows a prize beside what the player had of it before.</summary>
    public void Init(RewardItemData prize, int before)
    {
        // A type without a case here leaves the card as it was.
        switch (prize.Type)
        {
            case RewardItemType.Dollars: InitByGold(prize.Count); break;
            case RewardItemType.WeaponFagments: InitByWeaponFragment(prize.Id, before, prize.Count); break;
            case RewardItemType.MateFragments: InitByEquipmentFragment(prize.Id, before, prize.Count); break;
            case RewardItemType.LevelItem: InitByLevelItem(prize.Id, before, prize.Count); break;
        }
    }

    /// <summary>How much of it the player has.</summary>
    public static int Held(RewardItemData prize) => prize.Type switch
    {
        RewardItemType.WeaponFagments => Player.instance.GetFragmentCounts(prize.Id),
        RewardItemType.MateFragments => Player.instance.GetEquipmentFragments(prize.Id),
        RewardItemType.LevelItem => Player.instance.GetLevelItemCountByID(prize.Id),
        _ => 0,
    };

    public void InitByWeaponFragment(int weaponId, int preCount, int addCount)
    {
        if (Tables.GetWeaponByid(weaponId) is not { } weapon)
            return;
        levelImg.Sprite = GlobalDataSource.GetWeaponGrade(weapon.grade);
        levelImg.Object.Active = true;
        ShowPieces($"Weapon/WeaponDiagram/{weaponId}", weapon.name, weapon.maxFragmentCount, preCount, addCount);
    }

    public void InitByEquipmentFragment(int equipmentId, int preCount, int addCount)
    {
        // The piece's name holds a number written as text, the key to its name in the player's
        // language. If the piece is unknown or its name doesn't parse, the card stays unfilled.
        if (Tables.GetMateEquipmentByID(equipmentId) is { } piece && int.TryParse(piece.name, out int name))
            ShowPieces($"MateIcon/{piece.iconName}", Global.GetLanguage(name, ""), piece.maxFragmentCount, preCount, addCount);
    }

    public void InitByLevelItem(int itemID, int preCount, int addCount)
    {
        LevelItemsDefine item = LevelItemManager.GetLevelItemsByID(itemID);
        ShowWhole(item.itemIcon ?? "", Global.GetLanguage(item.itemName, ""), addCount);
    }

    public void InitByGold(int addCount) => ShowWhole("coin", Texts.Say("Gold"), addCount);
    public void InitByTalentPoint(int addCount) => ShowWhole("book", Texts.Say("Talent points"), addCount);

    /// <summary>
    /// Both counts are held between 0 and most, but the text tells all that was won: with most 20,
    /// before 18 and added 5, the slider goes from 18 to 20 under "x5".
    /// </summary>
    private void ShowPieces([Names<Sprite>] string picture, string name, int most, int before, int added)
    {
        (mAddCount, maxCount) = (added, most);
        (preCount, targetCount) = (Math.Clamp(before, 0, most), Math.Clamp(before + added, 0, most));
        (icon.Sprite, textName.Text, textName.Tint) = (Resources.Load<Sprite>(picture), name, textBlueColor);
        textCount.Text = $"x{added}";
        Write(preCount);
    }

    private void ShowWhole([Names<Sprite>] string picture, string name, int count)
    {
        (isNotFragment, mAddCount) = (true, count);
        (icon.Sprite, textName.Text) = (Resources.Load<Sprite>(picture), name);
        textCount.Text = $"x{count}";
        mSlider.Active = false;
        // This reads bgGreen at once, so bgGreen has to be set before a whole prize is shown.
        TurnGreen();
    }

    private void TurnGreen() => (bgImg.Sprite, textName.Tint) = (bgGreen, textWholeColor);

    /// <summary>
    /// Takes a float because the tween passes values between the whole ones: 7.4 of 20 fills 0.37
    /// of the bar and reads "7/20".
    /// </summary>
    private void Write(float pieces)
    {
        mSlider["Fill"].Require<Image>().Amount = pieces / maxCount;
        mSlider["Value"].Require<Label>().Text = $"{(int)MathF.Round(pieces)}/{maxCount}";
    }

    /// <summary>It comes up in a flash.</summary>
    public void Reveal()
    {
        Object.Active = true;
        Require<ClipPlayer>().Play(Reveals);
    }

    /// <summary>Counts the new pieces in.</summary>
    /// <param name="callback">Called when they are the last that were missing.</param>
    public void PlayAddAnimation(Action? callback = null)
    {
        if (isNotFragment)
            return;
        // The whole was there before these pieces came, so there is nothing to count. The card is
        // completed, but the callback isn't called, as nothing was missing.
        if (preCount >= maxCount)
        {
            Write(maxCount);
            Complete();
            return;
        }
        // Two tweens would write to the same slider in turn, so the earlier one has to stop first.
        ltd?.Cancel();
        ltd = Tween.Value(preCount, targetCount, CountTime, Write, Object).Done(() =>
        {
            if (targetCount < maxCount)
                return;
            Complete();
            callback?.Invoke();
        });
    }

    /// <summary>As much again.</summary>
    public void OnAdDouble()
    {
        Reveal();
        // OnAddCount wants the new total and not the increase, hence twice the old one. It also
        // stores that total, so a second call would make it four times the first.
        OnAddCount(mAddCount * 2);
    }

    private void Complete()
    {
        goPressGreen.Active = true;
        TurnGreen();
    }

    /// <summary>More of the same came; the card tells the sum.</summary>
    public void OnAddCount(int addCount)
    {
        // Only a larger total counts. Going from 3 to 6 with a target of 8 out of 20, the slider
        // runs on from 8 to 8 + 6 - 3 = 11. On a whole card maxCount stays 0, so just the text
        // changes.
        if (addCount <= mAddCount)
            return;
        (preCount, targetCount, mAddCount) = (targetCount, Math.Min(targetCount + addCount - mAddCount, maxCount), addCount);
        textCount.Text = $"x{addCount}";
        // If the former target was already the maximum, a tween still under way goes on to its end
        // and completes the card.
        if (preCount < maxCount)
            PlayAddAnimation();
    }
}
