using System.Collections.Concurrent;
using System.Text;
using Windage.Engine.Animation;
using Windage.Engine.Assets;
using Windage.Engine.Audio;
using Windage.Engine.Rendering;
using Windage.Engine.Rendering.Fields;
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
    public void ADrawingTellsWhatCantBeDrawn()
    {
        string more = Path.Combine(folder, "more");
        Directory.CreateDirectory(Path.Combine(more, "sprites"));
        File.WriteAllText(Path.Combine(more, "sprites/odd.svg"), """
            <svg><symbol id="odd-text" viewBox="0 0 8 8"><g><text>A</text></g></symbol><symbol id="odd-dye" viewBox="0 0 8 8"><rect fill="url(#none)"/></symbol><symbol id="odd-clip" viewBox="0 0 8 8"><g clip-path="none" stroke-dasharray="4"/></symbol><symbol id="odd-dash" viewBox="0 0 8 8"><path d="M0 0 H8" stroke="#000" stroke-dasharray="4"/></symbol>
            <symbol id="odd-path" viewBox="0 0 8 8"><path d="M0 0 Lx"/></symbol><symbol id="odd-blank" viewBox="0 0 8 8"><clipPath id="c"/><clipPath id="c"/><path d=""/><g opacity=".5" transform="rotate(9) scale(2)"/></symbol></svg>
            """);
        ConcurrentQueue<string> lines = [];
        Action<LogLine> hear = line => lines.Enqueue(line.Text);
        Resources.Content.Mount(more);
        Log.Written += hear;
        Sprite.DrawAll();
        Log.Written -= hear;
        Resources.Content.Unmount(more);
        Sprite.DrawAll();
        Assert.Equal(["odd-clip", "odd-dye", "odd-path", "odd-text"], lines.Where(static l => l.Contains("can't be drawn")).Select(static l => l.Split('\'')[1]).Order());
    }

    [Fact]
    public void ADamagedModelIsRefusedOrDrawable()
    {
        byte[] whole = File.ReadAllBytes(Resources.Content.Find("models/weapons/arms.glb")!);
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

    /// <summary>Each of these once took all memory, all time or the whole program with it.</summary>
    private static readonly Dictionary<string, string> Harmful = new()
    {
        { "templates/deep.xml", string.Concat(Enumerable.Repeat("<node>", 50_000)) },
        { "templates/itself.xml", "<node><part name=\"Doll\"><node><Doll/><Doll/></node></part><Doll/></node>" },
        { "templates/many.xml", "<node><node times=\"2000000000\" if=\"0\"/></node>" },
        { "templates/bursting.xml", "<node><particles rate=\"1e9\" loop=\"1\"/></node>" },
        { "animators/deep.xml", string.Concat(Enumerable.Repeat("<machine>", 50_000)) },
        { "fields/thick.json", """{"props": [{"kind": "fern", "count": 5000000}]}""" },
        { "models/chain.glb", $$"""{"nodes": [{{string.Concat(Enumerable.Range(1, 50_000).Select(i => $$"""{"children": [{{i}}]},"""))}}{}]}""" },
        { "models/colourless.glb", """
            {"nodes": [{"mesh": 0}], "meshes": [{"primitives": [{"attributes": {"POSITION": 0, "NORMAL": 0, "COLOR_0": 1}}]}], "bufferViews": [{}],
            "accessors": [{"bufferView": 0, "componentType": 5126, "count": 9, "type": "VEC3"}, {"bufferView": 0, "componentType": 5126, "count": 2, "type": "VEC3"}]}
            """ },
    };

    public static TheoryData<string> HarmfulNames => [.. Harmful.Keys];

    [Theory]
    [MemberData(nameof(HarmfulNames))]
    public void AHarmfulFileCostsOneLine(string name)
    {
        string file = Path.Combine(folder, name), asset = Path.GetFileNameWithoutExtension(name);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, name.EndsWith(".glb") ? Glb(Harmful[name]) : Encoding.UTF8.GetBytes(Harmful[name]));
        Resources.Content.Rescan();
        IReadOnlyList<LogLine> lines = Log.During(() =>
        {
            _ = name.Split('/')[0] switch
            {
                "templates" => Resources.Load<Template>(asset)?.FindMistakes().Select(m => { Log.Error(m.Message); return m; }).ToList(),
                "animators" => Resources.Load<AnimatorController>(asset),
                "fields" => Resources.Load<Landscape>(asset),
                _ => (object?)Resources.Load<Model>(asset),
            };
        });
        Assert.StartsWith(file, Assert.Single(lines).Text);
    }

    private static byte[] Glb(string text)
    {
        byte[] description = Encoding.UTF8.GetBytes(text), file = new byte[28 + description.Length + 108];
        ReadOnlySpan<(int At, int Value)> head = [(0, 0x46546C67), (12, description.Length), (16, 0x4E4F534A), (20 + description.Length, 108), (24 + description.Length, 0x004E4942)];
        foreach (var (at, value) in head)
            BitConverter.TryWriteBytes(file.AsSpan(at), value);
        description.CopyTo(file, 20);
        return file;
    }

    [Fact]
    public void ASoundWithOneWrongByteIsRefusedBeforeItIsDecoded()
    {
        byte[] sound = File.ReadAllBytes(Resources.Content.Find("sounds/heartbeat.ogg")!);
        string file = Path.Combine(folder, "sounds", "scratched.ogg");
        for (int at = 30; at < sound.Length; at += sound.Length / 20)
        {
            sound[at] ^= 4;
            File.WriteAllBytes(file, sound);
            Assert.Throws<InvalidDataException>(() => OggFile.LengthOf(file));
            sound[at] ^= 4;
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
