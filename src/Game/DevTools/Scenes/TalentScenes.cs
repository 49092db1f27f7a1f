namespace Windage.DevTools.Scenes;

/// <summary>The talents of a player who has been to the dungeon; what he draws is his.</summary>
[TestSceneFamily("Talents", Settles = 2)]
public sealed class TalentScenes : Component, ITestSceneFamily
{
    public static IEnumerable<string> Names => ["Enough points", "Too few points"];

    [Hidden] public string Chosen { get; set; } = "";

    protected override void OnStart()
    {
        Studio.Start(Object);
        PlayerProxy.Instance.maxlevel = 55;
        Player.instance.SetDollars(12_345, "test");
        Player.instance.AddTalentSkills(1);
        Player.instance.AddTalentSkills(4);
        Player.instance.AddDrawTalentCount();
        Player.instance.AddDrawTalentCount();
        Player.instance.SetTalentPoint(Chosen == "Enough points" ? 60 : 1);
        Studio.Make("Prefabs/UI/TalentCanvas");
    }
}
