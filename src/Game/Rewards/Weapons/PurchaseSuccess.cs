using Windage.Ui.Menus.Pause;

namespace Windage.Rewards.Weapons;

/// <summary>How a weapon is presented: at once, with its price, or out of its crate.</summary>
public enum WeaponUnlockType { Normal, RewardBox, Shop }

/// <summary>Presents a weapon that the player has just got, or may buy now.</summary>
public sealed class PurchaseSuccess : Component, IAnswersEscape
{
    private const string Revealed = "CloseAdRewardPanel";
    private const float SecondVolley = 1;

    private WeaponDefine mWeapon = null!;
    private Tween? TweenLtd;

    [Child("Main/Card/Picture")] public Image currWeapon { get; set; } = null!;
    [Child("Main/Card/Grade/Text")] public Label mLevel { get; set; } = null!;
    [Child("Main/Card/Name")] public Label weaponName { get; set; } = null!;
    [Child("Main/Card/purchase")] public Button purchase { get; set; } = null!;
    [Child("Main/Card/BtnPurchase")] public Button BtnPurchase { get; set; } = null!;
    [Child("Main/Card/Close")] public Button btnClose { get; set; } = null!;
    [Child("Main/Card/Facts")] public WeaponFacts Facts { get; set; } = null!;

    /// <summary>Thrown up twice, the second time from the other side.</summary>
    [Child] public SceneObject goFx { get; set; } = null!;

    /// <summary>The crate, and what comes out of it.</summary>
    [Child] public ClipPlayer RewardRoot { get; set; } = null!;

    /// <summary>A card for each group of grades.</summary>
    [Child("RewardRoot/RewardBg")] public SceneObject RewardBg { get; set; } = null!;
    [Child("RewardRoot/RewardBg/RewardIcon")] public Image RewardIcon { get; set; } = null!;
    [Child("RewardRoot/RewardBg/RewardLevel/Text")] public Label RewardLevel { get; set; } = null!;
    [Child("RewardRoot/RewardBg/RewardTxt")] public Label RewardTxt { get; set; } = null!;

    /// <summary>The weapon was won: it becomes the player's here, and goes into his hands if he takes it and has nothing stronger there.</summary>
    [Hidden] public bool isWinPanel { get; set; }

    [Hidden] public IWeaponOpener? Opener { get; set; }

    /// <summary>The pages behind the panel, of a result that presents several weapons; they go with it.</summary>
    [Hidden] public SceneObject? weaponUnlock { get; set; }

    /// <summary>Called once, when the panel is gone.</summary>
    [Hidden] public Action? OnPurchaseClose { get; set; }

    protected override void OnStart()
    {
        purchase.Clicked += () =>
        {
            if (isWinPanel)
                OnGetWeapon();
            else
                OnPurchase();
        };
        BtnPurchase.Clicked += OnPurchaseClick;
        btnClose.Clicked += OnClose;
    }

    protected override void OnDestroyed()
    {
        Action? then = OnPurchaseClose;
        OnPurchaseClose = null;
        then?.Invoke();
    }

    /// <param name="curr_Weapon">The weapon.</param>
    /// <param name="type">How it is presented.</param>
    /// <param name="isLevel10">It can't be refused.</param>
    public void OnShow(WeaponDefine curr_Weapon, WeaponUnlockType type, bool isLevel10 = false)
    {
        mWeapon = curr_Weapon;
        bool isOffer = type == WeaponUnlockType.RewardBox;
        (BtnPurchase.Object.Active, purchase.Object.Active, btnClose.Object.Active) = (isOffer, !isOffer, !(isOffer && isLevel10));
        WeaponPurchase.ShowPrice(BtnPurchase, mWeapon);
        weaponName.Text = mWeapon.name;
        LoadWeaponShowImg(mWeapon.id);
        RewardTxt.Text = $"{mWeapon.maxFragmentCount} / {mWeapon.maxFragmentCount}";
        LoadLevelImg();
        Facts.ShowWeaponInfo(mWeapon);
        RewardRoot.Object.Active = false;
        if (type == WeaponUnlockType.Shop)
        {
            ShowUnlockAnim();
            return;
        }
        Enter();
        SoundManager.Instance.Play("SE_CLASSIC_RESULT_WIN");
        if (type == WeaponUnlockType.Normal)
            PlaySettleFx();
    }

    private void LoadWeaponShowImg(int weaponID) => currWeapon.Sprite = RewardIcon.Sprite = GlobalDataSource.GetUnlockWeaponImg(weaponID);

    /// <summary>The grade, on a card that suits it.</summary>
    private void LoadLevelImg()
    {
        if (!Enum.IsDefined((WeaponGrade)mWeapon.grade))
        {
            Log.Error($"weapon {mWeapon.id} has grade {mWeapon.grade}, which no picture stands for");
            return;
        }
        mLevel.Text = RewardLevel.Text = $"{(WeaponGrade)mWeapon.grade}";
        string card = mWeapon.grade switch { < 2 => "Plain", 2 => "Fine", _ => "Best" };
        foreach (string name in (ReadOnlySpan<string>)["Fine", "Plain", "Best"])
            RewardBg[name].Active = name == card;
    }

    /// <summary>The crate opens; then the panel stands there.</summary>
    private void ShowUnlockAnim()
    {
        btnClose.Object.Active = false;
        RewardRoot.Object.Active = true;
        RewardRoot.Play("GainWeaponClipAni");
        SoundManager.Instance.Play("SE_CLASSIC_RESULT_WIN");
        TweenLtd = Tween.Delay(RewardRoot.Length("GainWeaponClipAni"), () =>
        {
            RewardRoot.Object.Active = false;
            (btnClose.Object.Active, purchase.Object.Active) = (true, true);
            Enter();
            SoundManager.Instance.Play("UI_LEVELUP");
            PlaySettleFx();
        }, Object);
    }

    private void Enter() => Require<ClipPlayer>().Play("GainWeaponAni");

    private void PlaySettleFx()
    {
        Throw(1);
        Tween.Delay(SecondVolley, () => Throw(-1), Object);

        void Throw(float side)
        {
            SceneObject volley = goFx.Instantiate(Object);
            volley.LocalScale = volley.LocalScale with { X = side };
            volley.Active = true;
        }
    }

    /// <summary>Buys what is offered.</summary>
    public void OnPurchaseClick()
    {
        if (!WeaponPurchase.Pay(mWeapon, "purchase"))
        {
            Global.TipOfNoEnoughCoin?.OnCoinInsufficient((CurrencyType)mWeapon.currentcyType);
            return;
        }
        BtnPurchase.Object.Active = false;
        ShowUnlockAnim();
    }

    /// <summary>Takes what was won, and refuses an offer where that can be done.</summary>
    public void Escape()
    {
        if (isWinPanel)
            OnGetWeapon();
        else if (btnClose.Object.Active)
            OnClose();
    }

    public void OnGetWeapon()
    {
        Player.instance.SetWeaponOwn(mWeapon.id);
        // Nobody wants the next level to be harder for a prize.
        if (WeaponAttributeData.instance.IsStronger(mWeapon))
        {
            Player.instance.SetWeaponInUse(mWeapon.id);
            SoundManager.Instance.Play("SE_CHANGEWEAPON");
        }
        CloseEvent();
    }

    public void OnPurchase()
    {
        Opener?.OnPurchaseAndEquip();
        CloseEvent();
    }

    public void OnClose()
    {
        TweenLtd?.Cancel();
        if (isWinPanel)
            Player.instance.SetWeaponOwn(mWeapon.id);
        Opener?.OnReceiveWeapon();
        CloseEvent();
    }

    private void CloseEvent()
    {
        if (weaponUnlock)
            (weaponUnlock.Parent ?? weaponUnlock).Destroy();
        Object.Destroy();
        EventBus.Broadcast(Revealed);
    }
}
