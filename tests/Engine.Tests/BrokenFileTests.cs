using Windage.Engine.Animation;
using Windage.Engine.Assets;
using Windage.Engine.Audio;
using Windage.Engine.Rendering;
using Windage.Engine.Scene;
using Windage.Engine.Ui;

namespace Windage.Engine.Tests;

/// <summary>A file that can't be read costs one line in the log, and play goes on without it.</summary>
public sealed class BrokenFileTests : IDisposable
{
    private readonly World world = new(seed: 1) { ThrowFaults = true };
    private readonly string folder = Directory.CreateTempSubdirectory("windage-broken-").FullName;

    public BrokenFileTests()
    {
        foreach (string file in (string[])["models/torn.glb", "templates/torn.xml", "sounds/torn.ogg", "sprites/torn.png", "animators/torn.xml"])
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(folder, file))!);
            File.WriteAllText(Path.Combine(folder, file), "<node>\n  <node n=\"Lamp");
        }
        Resources.Content.Mount(folder);
    }

    public void Dispose()
    {
        Resources.Content.Unmount(folder);
        Directory.Delete(folder, recursive: true);
        Resources.Forget("torn");
        world.Dispose();
    }

    [Fact]
    public void EachIsNamedOnceHoweverOftenItIsAskedFor()
    {
        List<string> unseen = [];
        Action<string> hear = line =>
        {
            if (line.Contains(folder))
                unseen.Add(Path.GetExtension(line.Split(':', '(')[0]));
        };
        Resources.Broken += hear;
        IReadOnlyList<LogLine> lines = Log.During(() =>
        {
            for (int i = 0; i < 2; i++)
            {
                Assert.True(Resources.Load<Model>("torn")!.IsStandIn);
                Assert.NotNull(Resources.Load<Sprite>("torn"));
                Assert.Null(Resources.Load<Template>("torn"));
                Assert.Null(Resources.Load<AudioClip>("torn"));
                Assert.Null(Resources.Load<AnimatorController>("torn"));
            }
        });
        Resources.Broken -= hear;
        Assert.Equal(["torn.glb", "torn.png", "torn.xml(2)", "torn.ogg", "torn.xml(2)"], lines.Select(l => Path.GetFileName(l.Text.Split(": ")[0])));
        Assert.Equal([".xml", ".ogg", ".xml"], unseen);
    }

    [Fact]
    public void ADamagedModelIsRefusedOrDrawable()
    {
        byte[] whole = File.ReadAllBytes(Resources.Content.Find("models/creatures/hare.glb")!);
        string file = Path.Combine(folder, "damaged.glb");
        Random random = new(3);
        for (int i = 0; i < 200; i++)
        {
            byte[] damaged = [.. whole];
            // Digits of the description do the most harm; every fourth time the numbers themselves are hit.
            for (int hits = random.Next(1, 5); hits > 0;)
                if (random.Next(i % 4 == 0 ? damaged.Length : 20_000) is var at && (i % 4 == 0 || char.IsDigit((char)damaged[at])))
                    (damaged[at], hits) = (i % 4 == 0 ? (byte)random.Next(256) : (byte)random.Next('0', '9' + 1), hits - 1);
            File.WriteAllBytes(file, damaged);
            try
            {
                foreach (Mesh mesh in ModelReader.Read("damaged", file).Meshes)
                    Assert.True(mesh.Indices.Max() < mesh.Positions.Length && mesh.Normals.Length == mesh.Positions.Length);
            }
            catch (Exception e) when (e is not (OutOfMemoryException or Xunit.Sdk.XunitException))
            {
            }
        }
    }

    [Fact]
    public void WhatStandsInForAModelHasWhateverIsAskedOfIt()
    {
        string file = Path.Combine(folder, "beast.xml");
        File.WriteAllText(file, """
            <node><node n="Body" class="Animator" controller="ground-animal"><add class="ModelRenderer" model="torn"/>
              <node n="Eye" bone="head" pos="0,1,0"/><node n="Heart" zone="heart"/></node></node>
            """);
        IReadOnlyList<LogLine> lines = Log.During(() =>
        {
            SceneObject beast = TemplateReader.Read("beast", file).Instantiate();
            world.Run(1);
            Assert.Equal(new(0, 1, 0), beast["Body/Eye"].Position);
        });
        Assert.Contains("torn.glb", Assert.Single(lines).Text);
    }
}
