/*
 * Writes the star and medal totals into two labels when it starts. Nothing here watches
 * GlobalDataSource, so later changes appear when a caller hands new totals to UpdateNumber.
 */
namespace Windage.Ui.Menus.Lobby;

/// <summary>Shows how many stars and medals the player has.</summary>
public sealed class UserBehaviourClass : Component
{
    [Child("Stars/Value")] public Label starNumberText { get; set; } = null!;
    [Child("Medals/Value")] public Label medalNumberText { get; set; } = null!;

    protected override void OnStart() => UpdateNumber(GlobalDataSource.Instance.starNumber, GlobalDataSource.Instance.medalNumber);

    public void UpdateNumber(int stars, int medals)
    {
        starNumberText.SetNumber(stars);
        medalNumberText.SetNumber(medals);
    }
}
