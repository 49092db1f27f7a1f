using Windage.Rewards.Tasks;
using Windage.Ui.Hud;

namespace Windage.Rewards.Boxes;

/// <summary>A chest at the end of a won level: gold for everybody, and for an advert three more cards.</summary>
public sealed class RewardBoxViwe : CardsPanel
{
    private const int MoreCards = 3;

    private static readonly int[] rewardRange = [1, 2, 3, 8], rewardCount = [3, 2, 1, 1];

    private bool isAdOpening;

    [Child] public ClipPlayer Box { get; set; } = null!;

    /// <summary>Tells how many cards are still in the chest.</summary>
    [Child] public SceneObject Box_OpenImg { get; set; } = null!;
    [Child("Buttons/BtnAd")] public RewardedAdButton BtnAd { get; set; } = null!;

    /// <summary>The chest of a fifth or tenth level: it holds gold alone and, where it is opened again, a whole weapon.</summary>
    public bool IsLevel5or10 { get; set; } = true;
    public int Level5or10RewardId { get; set; } = 11;

    /// <summary>Leads on from the level.</summary>
    [Hidden] public Action? OnNextLevelAction { get; set; }

    private bool OffersMore => !isAdOpening && !IsLevel5or10 && PlayerProxy.Instance.maxlevel > UIManager.boxRewardAdOpenLV;

    protected override void OnStart()
    {
        RewardLinks.Instance.Reports.LogRewardBoxOpen();
        Table.Stacks = true;
        Table.Left += SetBoxTxt;
        InitBtnEnabled();
        SoundManager.Instance.Play(GlobalConstans.SE_RESULT_TROPHY);
        PrizeDraw gold = new(rewardRange, rewardCount);
        gold.InitRewardGold(1);
        PlayOpenBoxAnim("RewardBoxViewAni", gold);
    }

    /// <summary>While an advert loads there is no other way on.</summary>
    private void InitBtnEnabled()
    {
        BtnAd.Object.Active = false;
        BtnAd.Require<Button>().Clicked += () =>
        {
            BtnGet.Interactable = false;
            RewardLinks.Instance.Reports.LogRewardBoxAdRequest();
        };
        BtnAd.Over += () => BtnGet.Interactable = true;
        BtnAd.Answered += watched =>
        {
            if (watched)
                AdSuccess();
        };
    }

    /// <summary>Opens again, for what is better than gold.</summary>
    public void AdSuccess()
    {
        isAdOpening = true;
        BtnAd.Object.Active = BtnGet.Object.Active = goFx.Active = false;
        PrizeDraw more = new(rewardRange, rewardCount);
        if (IsLevel5or10)
            more.AddWhole(Level5or10RewardId);
        else if (BattleLinks.Instance.IsUseLevelItem)
            more.InitRewardWithWeaponAndEquipAndItem(PlayerProxy.Instance.param.choosenFieldID, MoreCards);
        else
            more.InitRewardWithWeaponAndEquip(MoreCards);
        PlayOpenBoxAnim("RewardBoxOpenAni", more);
    }

    private void SetBoxTxt(int count)
    {
        Box_OpenImg.Active = isAdOpening && count > 0;
        Box_OpenImg["Value"].Require<Label>().SetNumber(count);
    }

    /// <summary>What lies in the chest is granted before it opens.</summary>
    private void PlayOpenBoxAnim(string clip, PrizeDraw draw)
    {
        TaskOverTipControl.Instance.WaitWhile(() => this && !BtnGet.Object.Active);
        WonPrizes won = new("weapon reward");
        draw.Datas.ForEach(won.Add);
        Table.Deal([], static () => { });
        Box.Play(clip);
        Tween.Delay(Box.Length(clip), () => Deal(won), Object);
    }

    protected override void OnDealt()
    {
        base.OnDealt();
        BtnAd.Object.Active = OffersMore;
    }

    protected override void Leave()
    {
        base.Leave();
        OnNextLevel();
    }

    private void OnNextLevel()
    {
        Action? then = OnNextLevelAction;
        OnNextLevelAction = null;
        then?.Invoke();
    }
}
