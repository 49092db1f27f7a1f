/*
 * Holds the fields from the game's content to one rule: the height asked for by feet, the surface
 * met by rays and the places marked walkable must describe the same land. The test class owns a
 * seeded World, which xUnit builds afresh for each test and Dispose takes down. Enter puts a named
 * field into that world, and the tests then compare its answers with those of Rays and Landscape.
 * One test needs no world objects and compares landscape plans directly.
 */
using System.Numerics;
using Windage.Engine.Assets;
using Windage.Engine.Navigation;
using Windage.Engine.Physics;
using Windage.Engine.Rendering.Fields;
using Windage.Engine.Scene;

namespace Windage.Engine.Tests;

public sealed class FieldTests : IDisposable
{
    private readonly World world = new(seed: 1) { ThrowFaults = true };

    public void Dispose() => world.Dispose();

    public static TheoryData<string> All => [.. Resources.Content.NamesIn("fields", ".json")];

    /// <summary>
    /// Place is set before the component is added, and the object is activated only after that.
    /// Once this returns, the field is expected to be Ground.Current.
    /// </summary>
    private static Field Enter(string name)
    {
        SceneObject root = new("Field");
        root.Active = false;
        Field field = root.Add(new Field { Place = name });
        root.Active = true;
        return field;
    }

    [Fact]
    public void FeetRaysAndObstaclesMeetTheSameLand()
    {
        Field field = Enter("Valley");
        Assert.Same(field, Ground.Current);
        int trees = 0;
        for (int i = 0; i < 2000; i++)
        {
            Vector3 place = new(world.Dice.Range(-500f, 500f), 0, world.Dice.Range(-150f, 900f));
            place.Y = field.HeightAt(place.X, place.Z);
            // Cast from height 400 straight down, so the ray meets the topmost thing at this spot,
            // be it land or an obstacle standing on it.
            Assert.True(Rays.Cast(place with { Y = 400 }, -Vector3.UnitY, out Hit hit, mask: -1));
            if (hit.Object.Name == "Ground")
            {
                Assert.Equal("grass", hit.Tag);
                Assert.Equal(place.Y, hit.Point.Y, 0.02f);
            }
            else if (hit.Tag == "wood")
            {
                trees++;
                Assert.False(field.IsWalkable(place.X, place.Z), $"a trunk at {place} can be walked through");
            }
        }
        // Without one trunk hit the walkability check above would never have run, and the test
        // would pass while proving nothing.
        Assert.True(trees > 0);
    }

    [Fact]
    public void AnotherHourIsTheSamePlaceInAnotherLight()
    {
        Landscape slope = Resources.Load<Landscape>("Snow")!, storm = Resources.Load<Landscape>("SnowStorm")!;
        Assert.Equal(slope.Plan.Props.Length, storm.Plan.Props.Length);
        Assert.Equal(slope.HeightAt(40, 250), storm.HeightAt(40, 250));
        Assert.Equal((slope.Plan.Light.Azimuth, true), (storm.Plan.Light.Azimuth, storm.Plan.Air.Half < slope.Plan.Air.Half));
        // The text breaks after the brace, which puts "like" on the second line; the message has
        // to name that line.
        ContentException mistake = Assert.Throws<ContentException>(() => FieldPlan.Complete(Path.Combine(Resources.Content.Root, "fields", "new.json"), "{\n\"like\": \"Nowhere\"}"));
        Assert.Contains("new.json(2): there is no field 'Nowhere'", mistake.Message, StringComparison.Ordinal);
    }

    [Theory]
    [MemberData(nameof(All))]
    public void EveryStandIsSeenByTheShooterAndCanBeWalkedOn(string name)
    {
        Field field = Enter(name);
        Vector3 eye = new(0, field.HeightAt(0, 0) + 8.5f, 0);
        Assert.True(field.Stands.Count >= 6, "a level needs places for its targets");
        for (int i = 0; i < field.Stands.Count; i++)
        {
            Vector3 stand = field.Stands[i];
            string which = $"stand {i} of {name} at {stand}";
            Assert.True(field.IsWalkable(stand.X, stand.Z), $"{which} is blocked");
            Vector3 chest = stand + new Vector3(0, 4.5f, 0), way = chest - eye;
            Assert.True(field.Landscape.IsClear(eye, chest), $"{which} is hidden");
            // The ray ends at the chest, so whatever stands behind the target doesn't count as
            // being in the way.
            Assert.False(Rays.Cast(eye, Vector3.Normalize(way), out Hit hit, way.Length()), $"{which}: '{hit.Collider}' is in the way");
        }
    }
}
