namespace Windage.Ui.Menus.Lobby;

/// <summary>Stands in the lobby's scene and opens what the player comes for: the map, unless another screen was asked for.</summary>
public sealed class LobbyEntry : Component
{
    private const string Dungeon = "Prefabs/UI/DungonCanvas";

    protected override void OnCreated()
    {
        Time.Scale = 1;
        BattleMode left = BattleMode.Current;
        PlayerProxy.Instance.LeaveMode();
        if (left is PracticeBattle)
        {
            BackToPractice();
            return;
        }
        if ((left is DungeonBattle || Player.instance.GetLastDungonLevelCellInfoID() > 0) && OptionalScreens.Make(Dungeon) is not null)
        {
            OnPlayInterstitialAd();
            return;
        }
        UIBtnType asked = left is RankedBattle ? UIBtnType.BtnLeaderboard : UIManager.preBtnType;
        if (UIBookMarkPanel.Open(asked == UIBtnType.Max) is not { } screens)
            return;
        screens.OnInitByType(asked);
        UIManager.preBtnType.Value = UIBtnType.Max;
    }

    /// <summary>First what the battle has brought, unless it was broken off.</summary>
    private static void BackToPractice()
    {
        CsGameView range = CsGameView.Open();
        if (PlayerProxy.Instance.shootParam.currlevel > 0)
            range.showWinOrlose(PlayerProxy.Instance);
        else
            range.ShowMainPanel();
    }

    private static void OnPlayInterstitialAd() => StateLinks.Instance.Ads.PlayInterstitialAd();
}
