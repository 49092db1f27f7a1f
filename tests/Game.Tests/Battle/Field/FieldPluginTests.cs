/*
 * Checks the light values that field plugins report, the pull of the wind on flags, and how
 * FieldManager passes wind on to sky and grass. The first two tests need no loaded scene, while
 * the last loads a real field and must publish it as goField before it makes the manager.
 */
namespace Windage.Tests.Battle.Field;

/// <summary>What a field tells of its light, and how the wind shows in it.</summary>
public sealed class FieldPluginTests : GameTest
{
    [Fact]
    public void WithoutASunAFieldHasItsUsualLight()
    {
        SceneObject root = new("field");
        Assert.Equal((new Vector3(0.27f, -0.19f, 0.95f), 0.24f, new Color(1, 0.96f, 0.84f)), Light(root.Add<HarbourPlugin>()));
        Assert.Equal(0.42f, Light(root.Add<OutFactoryPlugin>()).Shadow);
        Assert.Equal(0.67f, Light(root.Add(new OutFactoryPlugin { Daylight = true })).Shadow);
        // A stadium has no light of its own, and targets are shaded there all the same.
        Assert.NotEqual(0, Light(root.Add<StadiumPlugin>()).Shadow);

        // Keeps only the alpha of the shadow colour, which is the value that the expectations
        // above compare.
        static (Vector3 Direction, float Shadow, Color Sun) Light(IBaseField field) => (field.sunDirection(), field.shadowColor().A, field.sunColor());
    }

    [Theory]
    [InlineData(0, 0, 1.5f, 1.5f)]
    [InlineData(1, -1, 5.526316f, -5.526316f)]
    [InlineData(3, 0.05f, 10, 1.5f)]
    public void FlagsArePulledByTheWind(float x, float y, float pullX, float pullY)
    {
        // Each axis is worked out by itself and keeps its sign. Even calm air pulls with 1.5, and
        // a wind of 3 gives 10.
        Vector3 pull = StadiumPlugin.linearInterpolate(new Vector3(x, y, 0));
        Assert.Equal(pullX, pull.X, 1e-4f);
        Assert.Equal(pullY, pull.Y, 1e-4f);
    }

    [Fact]
    public void TheWindMovesTheCloudsItsWayAndBendsTheGrass()
    {
        World.Scenes.Load("Bake_Grassmap");
        // The scene is not there at once after Load, so the test steps until its field can be
        // found.
        Assert.True(Until(() => World.Scenes.Find("GoField") is not null));
        StaticObjectManager.goField = World.Scenes.Find("GoField");
        FieldManager manager = new();
        Animator sky = StaticObjectManager.goField!["sky"].Require<Animator>();
        manager.windTakeEffect(new Vector3(1.5f, 0, 0));
        World.Step();
        Assert.Equal(("windcloud", 0.002f), (sky.State, sky.Speed));
        float calm = Daylight.Current.CloudTurn;
        World.Run(2);
        Assert.InRange(Angles.Between(calm, Daylight.Current.CloudTurn), 1, 2);
        float bent = Daylight.Current.Wind;
        // Without wind the clouds do not stop: another animation runs at a twentieth of the speed,
        // 0.0001 instead of 0.002.
        manager.windTakeEffect(Vector3.Zero);
        World.Step();
        Assert.Equal(("windcloudcounterwise", 0.0001f), (sky.State, sky.Speed));
        Assert.True(Daylight.Current.Wind < bent);
        Assert.True(manager.mField!.sunDirection().Y < 0, "the sun shines down");
        manager.Destroy();
    }
}
