/*
 * Presents one weapon in two stages: a card, where it can be bought, and then its model. After
 * Open the caller picks one entry: OnInit starts at the card, while OnInitDirect and
 * OnInitDirectWithTask go straight to ShowWhole. Each begins with Take, which sets the weaponId
 * and weapon that all later steps read. A purchase leads from the card to the model, and
 * OnClickClose ends either stage and passes control to Closed.
 */
using Windage.Ui.Menus.Pause;
using Windage.Ui.Widgets;

namespace Windage.Rewards.Weapons;

/// <summary>Presents a weapon: one whose pieces are all there can be bought now, one that was won whole rises at once.</summary>
public sealed class RewardWeaponPanel : Component, IAnswersEscape
{
    private const string Path = "UnPack/ModelShowPanel";
    private const float RiseTime = 0.35f, Pause = 0.2f;

    /// <summary>
    /// Set together by Take and meant for the same weapon: the player's data is asked by id, while
    /// prices and names come from the row.
    /// </summary>
    private int weaponId;
    private WeaponDefine weapon = null!;

    [Child] public SceneObject point_Card { get; set; } = null!;
    [Child] public SceneObject point_Model { get; set; } = null!;
    [Child("point_Card/Pieces")] public SceneObject Pieces { get; set; } = null!;
    [Child("point_Card/Whole")] public SceneObject Whole { get; set; } = null!;
    [Child("point_Card/go_Buy")] public Button go_Buy { get; set; } = null!;
    [Child("point_Card/go_Next")] public Button go_Next { get; set; } = null!;
    [Child("point_Card/Close")] public Button Close { get; set; } = null!;
    [Child("point_Model/Title/Text")] public Label weaponNameModel { get; set; } = null!;
    [Child("point_Model/levelImg")] public Image levelImg { get; set; } = null!;
    [Child("point_Model/Window")] public ModelWindow Window { get; set; } = null!;
    [Child("point_Model/btnGet")] public Button btnGet { get; set; } = null!;
    [Child] public SceneObject goFx { get; set; } = null!;

    /// <summary>Called once, when the player has left it.</summary>
    [Hidden] public Action? Closed { get; set; }

    public static RewardWeaponPanel? Open(Action? closed = null)
    {
        RewardWeaponPanel? panel = Resources.Load<Template>(Path)?.Instantiate().Get<RewardWeaponPanel>();
        if (panel is not null)
            panel.Closed = closed;
        return panel;
    }

    protected override void OnCreated()
    {
        go_Buy.Clicked += OnClickBuy;
        // All three mean leaving; which of them can be seen depends on the stage and on whether
        // the player can pay.
        foreach (Button leaves in (ReadOnlySpan<Button>)[go_Next, Close, btnGet])
            leaves.Clicked += OnClickClose;
    }

    public void Escape()
    {
        // Does nothing while the clip after a purchase plays: the card's Close and Next are both
        // hidden then and the model is not yet there. Leaving works again from ShowWhole on.
        if (point_Model.Active || go_Next.Object.Active || Close.Object.Active)
            OnClickClose();
    }

    /// <summary>All pieces are there: it is for sale.</summary>
    public void OnInit(int weaponId)
    {
        // Has to come first, as the piece count and the price below are read from weapon.
        Take(weaponId);
        // Fills the count up to the maximum, so the player's data agrees with the full bar shown
        // below.
        Player.instance.SetFragmentCounts(weaponId, weapon.maxFragmentCount);
        // A weapon that the player owns already must not fall back to being merely in stock.
        if (!Player.instance.IsWeaponOwn(weaponId))
            Player.instance.SetWeaponInStock(weaponId);
        (point_Card.Active, point_Model.Active) = (true, false);
        // Who can pay sees Buy and Close; who can't sees only Next.
        bool canBuy = WeaponPurchase.CanPurChase(weapon);
        (go_Buy.Object.Active, Close.Object.Active, go_Next.Object.Active) = (canBuy, canBuy, !canBuy);
        WeaponPurchase.ShowPrice(go_Buy, weapon);
        Whole["Name"].Require<Label>().Text = weapon.name;
        Whole["Bar/Value"].Require<Label>().Text = $"{weapon.maxFragmentCount}/{weapon.maxFragmentCount}";
        SetCardInfo();
        SoundManager.Instance.Play(GlobalConstans.SE_RESULT_WIN);
        Require<ClipPlayer>().Play("WeaponCompoundAni");
    }

    /// <summary>It was won whole: it is the player's, and in his hands unless he has a stronger one there.</summary>
    public void OnInitDirect(int weaponId)
    {
        Take(weaponId);
        Player.instance.SetFragmentCounts(weaponId, weapon.maxFragmentCount);
        Player.instance.SetWeaponOwn(weaponId);
        // Compared before it is put in use, so a stronger weapon is not replaced at this point.
        if (WeaponAttributeData.instance.IsStronger(weapon))
            Player.instance.SetWeaponInUse(weaponId);
        ShowWhole();
    }

    /// <summary>Who opens the panel has given the weapon himself.</summary>
    public void OnInitDirectWithTask(int weaponId)
    {
        Take(weaponId);
        ShowWhole();
    }

    private void Take(int id)
    {
        (weaponId, weapon) = (id, DataManager.Instance.csvData.GetWeaponByid(id)!);
        (weaponNameModel.Text, levelImg.Sprite) = (weapon.name, GlobalDataSource.GetWeaponGrade(weapon.grade));
    }

    public void SetCardInfo()
    {
        Sprite? picture = GlobalDataSource.GetUnlockWeaponImg(weaponId);
        // The picture goes on each piece and on the whole card, so every child of Pieces needs a
        // Picture with an Image.
        foreach (SceneObject card in (ReadOnlySpan<SceneObject>)[.. Pieces.Children, Whole])
            card["Picture"].Require<Image>().Sprite = picture;
    }

    public void OnClickBuy()
    {
        // A failed payment changes nothing here: the card stays open and can still be closed.
        if (!WeaponPurchase.Pay(weapon, "reward weaopn buy"))
            return;
        // Blocks a second payment, and with Close hidden nobody leaves before the model is shown.
        go_Buy.Interactable = false;
        Close.Object.Active = false;
        SoundManager.Instance.Play(GlobalConstans.UI_TIMERACE_ENTRYFEE);
        ClipPlayer clips = Require<ClipPlayer>();
        clips.Play("OnReceiveRewardModelAni");
        // Waits for the length of the clip and 0.2 s more, so a clip of 1.5 s brings the model
        // stage after 1.7 s.
        Tween.Delay(clips.Length("OnReceiveRewardModelAni") + Pause, ShowWhole, Object);
    }

    private void ShowWhole()
    {
        (point_Card.Active, point_Model.Active) = (false, true);
        ClipPlayer clips = Require<ClipPlayer>();
        clips.Play("GIveWeaponDirectAni");
        SoundManager.Instance.Play(GlobalConstans.UI_LEVELUP);
        // The model comes halfway through the clip: with a length of 2 s, after 1 s.
        Tween.Delay(clips.Length("GIveWeaponDirectAni") / 2, CreatWeaponModel, Object);
    }

    private void CreatWeaponModel()
    {
        goFx.Active = true;
        // The effect above is shown even if no model can be made; only the rise is left out then.
        if (ModelWindow.MakeWeapon(weaponId, Window.Stage) is not { } model)
            return;
        model.Add<TouchHelp>();
        // Starts from nothing, so that the tween has something to grow; OutBack carries it a
        // little past full size before it settles.
        model.LocalScale = Vector3.Zero;
        Tween.Scale(model, Vector3.One, RiseTime).With(Ease.OutBack);
    }

    /// <summary>Only what is the player's comes into his hands.</summary>
    public void OnClickClose()
    {
        SoundManager.Instance.Play(GlobalConstans.SE_CHANGEWEAPON);
        if (Player.instance.IsWeaponOwn(weaponId))
            Player.instance.SetWeaponInUse(weaponId);
        Object.Destroy();
        Action? then = Closed;
        // Cleared before the call, so that closing again can't run it twice.
        Closed = null;
        then?.Invoke();
    }
}
