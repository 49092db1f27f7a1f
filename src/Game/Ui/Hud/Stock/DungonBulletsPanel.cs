using System.Numerics;
using Windage.Engine.Assets;
using Windage.Engine.Ui;

namespace Windage.Ui.Hud.Stock;

/// <summary>Fills an empty weapon of the dungeon for an advert.</summary>
public sealed class DungonBulletsPanel : BulletsPanel
{
    private const int Heading = 30002, Description = 30007;

    private int curUseWeapon = -1;

    [Child("Dialog/Card/Title/Text")] public Label textTitle { get; set; } = null!;
    [Child("Dialog/Card/titleText")] public Label titleText { get; set; } = null!;
    [Child("Dialog/Card/btnGet")] public RewardedAdButton btnGet { get; set; } = null!;

    public static DungonBulletsPanel? OpenForAd(int weaponId, Vector3 endPos, Action filled)
    {
        if (Resources.Load<Template>("Prefabs/UI/DungonBulletsPanel")?.Instantiate().Get<DungonBulletsPanel>() is not { } panel)
            return null;
        panel.OnInitGetByAD(weaponId);
        (panel.endPos, panel.OnComplete) = (endPos, filled);
        return panel;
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
