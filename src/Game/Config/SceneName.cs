/*
 * Names the scenes and decides which of them are battle fields. `isShootingScene` asks
 * `IsLandscape` first and turns to the rows of FieldShapeData only when that fails, so names from
 * `ShootFields` need no loaded tables. A variant must have a space right behind the field's name:
 * "Bake_Icemap storm" passes, while "Bake_Military2" counts through its own entry and not as a
 * form of "Bake_Military".
 */
namespace Windage.Config;

/// <summary>The scenes by name.</summary>
public static class SceneName
{
    /// <summary>
    /// None of these is in `ShootFields`, so only a row of FieldShapeData could make one a shooting
    /// scene.
    /// </summary>
    public const string SplashScene = "Splash", GameScene = "Game", ShootScene = "Shoot", RecScene = "Rec", Game_MateScene = "Game_Mate", Arsenal_upgrade = "Arsenal upgrade";

    /// <summary>
    /// A constant added here counts as a landscape only once `ShootFields` lists it too.
    /// Comparisons go by the value and its case, and some values differ from their constant:
    /// "Bake_OutFactory_night", "Bake_Pool Scene".
    /// </summary>
    public const string Bake_Military = "Bake_Military", Bake_Garage = "Bake_Garage", Bake_Harbour = "Bake_Harbour",
        Bake_OutFactory_Day = "Bake_OutFactory_Daylight", Bake_OutFactory_Night = "Bake_OutFactory_night", Bake_Factory_Drop = "Bake_Factory_Drop",
        Bake_Military2 = "Bake_Military2", Bake_Garage_Variety = "Bake_Garage_Variety", Bake_Cangku = "Bake_Cangku", Bake_Sandgrit = "Bake_Sandgrit",
        Bake_Grassmap = "Bake_Grassmap", Bake_Icemap = "Bake_Icemap", Bake_Canyon = "Bake_Canyon", Bake_Forestmap02 = "Bake_Forestmap02",
        Bake_Pool_Scene = "Bake_Pool Scene", Bake_Jungle = "Bake_Jungle", Bake_FactoryBridge = "Bake_FactoryBridge",
        Bake_FactoryWarehouse = "Bake_FactoryWarehouse", Bake_DesertGhostTown_1 = "Bake_DesertGhostTown_1",
        Bake_DesertGhostTown_2 = "Bake_DesertGhostTown_2", Bake_DesertGhostTown_3 = "Bake_DesertGhostTown_3";

    /// <summary>The battle fields: music and the quit screen know them by this list.</summary>
    public static IReadOnlyList<string> ShootFields { get; } =
    [
        Bake_Garage, Bake_Harbour, Bake_Military, Bake_OutFactory_Day, Bake_OutFactory_Night, Bake_Factory_Drop, Bake_Military2, Bake_Garage_Variety,
        Bake_Cangku, Bake_Sandgrit, Bake_Forestmap02, Bake_Icemap, Bake_Canyon, Bake_Grassmap, Bake_Pool_Scene, Bake_Jungle, Bake_FactoryBridge,
        Bake_FactoryWarehouse, Bake_DesertGhostTown_1, Bake_DesertGhostTown_2, Bake_DesertGhostTown_3,
    ];

    /// <summary>The table of fields names those that came later.</summary>
    public static bool isShootingScene(string name) => IsLandscape(name) || DataManager.Instance.csvData.FieldShapeData.Any(row => row.ResourceName == name);

    /// <summary>What follows a field's name is another hour or weather there: "Bake_Icemap storm".</summary>
    public static bool IsLandscape(string name) => ShootFields.Any(field => name == field || name.StartsWith(field + ' ', StringComparison.Ordinal));
}
