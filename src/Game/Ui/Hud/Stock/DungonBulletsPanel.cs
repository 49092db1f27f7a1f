namespace Windage.Ui.Hud.Stock;

/// <summary>Fills an empty weapon of the dungeon for an advert, or all of them where the player has found bullets.</summary>
public sealed class DungonBulletsPanel : BulletsPanel
{
    private const int Heading = 30002, Found = 30003, Description = 30007;

    private int curUseWeapon = -1;

    [Child("Dialog/Card/Title/Text")] public Label textTitle { get; set; } = null!;
    [Child("Dialog/Card/titleText")] public Label titleText { get; set; } = null!;
    [Child("Dialog/Card/btnGet")] public RewardedAdButton btnGet { get; set; } = null!;

    [Child("Dialog/Card/btnTake")] public Button btnTake { get; set; } = null!;

    /// <param name="taken">Fills the weapons.</param>
    public static void OpenSupply(Action taken) => Make()?.OnInitBySupply(taken);

    public static DungonBulletsPanel? OpenForAd(int weaponId, Vector3 endPos, Action filled)
    {
        if (Make() is not { } panel)
            return null;
        panel.OnInitGetByAD(weaponId);
        (panel.endPos, panel.OnComplete) = (endPos, filled);
        return panel;
    }

    private static DungonBulletsPanel? Make() => Resources.Load<Template>("Prefabs/UI/DungonBulletsPanel")?.Instantiate().Get<DungonBulletsPanel>();

    private void OnInitBySupply(Action taken)
    {
        (textTitle.Text, titleText.Text) = (Texts.GetLanguage(Heading), Texts.GetLanguage(Found));
        (btnGet.Object.Active, btnTake.Object.Active) = (false, true);
        btnTake.Clicked += () =>
        {
            taken();
            Object.Destroy();
        };
    }

    private void OnInitGetByAD(int weaponId)
    {
        curUseWeapon = weaponId;
        (textTitle.Text, titleText.Text) = (Texts.GetLanguage(Heading), Texts.GetLanguage(Description));
        btnGet.Answered += watched =>
        {
            if (watched)
                OnAdPalyComplete();
        };
    }

    private void OnAdPalyComplete()
    {
        Player.instance.SetDungonBullet(curUseWeapon, 0);
        Player.instance.SetDungonAdCount(Player.instance.DungonAdCount + 1);
        BattleLinks.Instance.Reports.LogAdForBullets();
        OnComplete?.Invoke();
        Fly();
    }
}
