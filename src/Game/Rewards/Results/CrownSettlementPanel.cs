namespace Windage.Rewards.Results;

/// <summary>The same for a crown: with the hearts, or for shotguns the sparks, that it took.</summary>
public sealed class CrownSettlementPanel : GameWinSettle
{
    [Child("Main/Medal/go_heart")] public SceneObject go_heart { get; set; } = null!;
    [Child("Main/Medal/go_energy")] public SceneObject go_energy { get; set; } = null!;

    protected override void ShowMedal(PlayerShootParam result, int levelID)
    {
        LevelDefine? level = DataManager.Instance.csvData.GetLevelByID(levelID);
        bool isShotgun = level is not null && ((WeaponType)level.fittedWeapon).IsShotgun();
        (go_heart.Active, go_energy.Active) = (!isShotgun, isShotgun);
        for (int i = 0; i < go_energy.ChildCount; i++)
            go_energy.Child(i).Active = i < level?.crownPower;
    }
}
