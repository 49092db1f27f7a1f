using Windage.Engine.Assets;

namespace Windage.Ui.Menus.Lobby;

/// <summary>Changes between the lobby's screens, of which one is there at a time. Other screens reach it through <see cref="StabClose"/>.</summary>
public sealed class UIBookMarkPanel : Component
{
    private const string ReturnMainUI = "ReturnMainUI", Arsenal = "Arsenal upgrade";
    private const int LockedWeaponText = 41003;

    private UIBtnType preType = UIBtnType.Max;
    private SceneObject? goPreContent;

    /// <summary>There is a weapon to look at.</summary>
    public static bool IsOpenWeaponShop
    {
        get
        {
            foreach (var (id, state) in Player.instance.weapons)
                if (state == WeaponState.Own && DataManager.Instance.csvData.Weapon.Get(id) is { isCommon: >= 1 })
                    return true;
            return false;
        }
    }

    protected override void OnCreated()
    {
        EventBus.MarkAsPermanent(ReturnMainUI);
        EventBus.AddListener(ReturnMainUI, OnClickBtnTargetPractice);
    }

    protected override void OnDestroyed() => EventBus.RemoveListener(ReturnMainUI, OnClickBtnTargetPractice);

    public void OnInitByType(UIBtnType type)
    {
        if (type == UIBtnType.BtnWeapon)
            OnClickBtnWeapon();
        else
            OnClickBtnTargetPractice();
    }

    /// <summary>The chapter map.</summary>
    public void OnClickBtnTargetPractice()
    {
        if (preType == UIBtnType.BtnTargetPractice || Resources.Load<Template>("UnPack/GameRootNew2")?.Instantiate() is not { } root)
            return;
        Take(UIBtnType.BtnTargetPractice, root);
        AppFacade.Instance.SendNotification(Notifications.Ready);
    }

    /// <summary>The arsenal, which comes as a scene of its own on top of the lobby's.</summary>
    public void OnClickBtnWeapon()
    {
        if (!IsOpenWeaponShop)
        {
            StateLinks.Instance.ShowTips(Texts.GetLanguage(LockedWeaponText));
            return;
        }
        if (preType == UIBtnType.BtnWeapon)
            return;
        UIManager.CancelCurrRoutine();
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        TempCurrency.HandleTempCurrency();
        BattleDataSource.Instance.isMainUIEnter = true;
        GlobalDataSource.Instance.AdditiveLoadScene(Arsenal, () =>
        {
            BattleDataSource.Instance.gotoWeaponShopState = PanelState.Main;
            Take(UIBtnType.BtnWeapon, null);
        });
    }

    private void Take(UIBtnType type, SceneObject? content)
    {
        preType = type;
        if (goPreContent)
            goPreContent.Destroy();
        goPreContent = content;
    }
}
