/*
 * Checks models as they come out of the content: closed surfaces, handedness, scale, skeletons,
 * coarse meshes, single pieces, use as sprites, and how long the resource cache keeps them. No
 * world is needed, since the tests go through Resources or ModelReader and look at the arrays of
 * the result. The names of the creatures are taken from the content's files, so a new creature is
 * tested as soon as its file is there.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Windage.Engine.Assets;
using Windage.Engine.Rendering;
using Windage.Engine.Ui;

namespace Windage.Engine.Tests;

public sealed class ModelTests
{
    /// <summary>
    /// Cuts the folder and the ending off to get a resource name: "models/creatures/deer.glb"
    /// becomes "creatures/deer".
    /// </summary>
    public static TheoryData<string> Creatures => [.. Resources.Content.Files.Where(f => f.StartsWith("models/creatures/")).Select(f => f["models/".Length..^".glb".Length])];

    [Theory, InlineData("cliff"), InlineData("butte")]
    public void NoSkyShowsThroughStone(string name)
    {
        Model model = Resources.Load<Model>($"props/{name}")!;
        Mesh mesh = model.Meshes[0];
        // Edges are kept by position and direction instead of by index, so that faces still meet
        // where a vertex is stored twice, for example for two normals.
        HashSet<(Vector3, Vector3)> edges = [];
        // The third corner of a triangle leads back to its first: indices 3, 4, 5 give the edges
        // 3-4, 4-5 and 5-3.
        for (int i = 0; i < mesh.Indices.Length; i++)
            edges.Add((mesh.Positions[mesh.Indices[i]], mesh.Positions[mesh.Indices[i % 3 == 2 ? i - 2 : i + 1]]));
        // Each edge goes up one face and down the next, or one of them looks inwards and isn't drawn. The foot is in the ground.
        Assert.DoesNotContain(edges, e => !edges.Contains((e.Item2, e.Item1)) && MathF.Max(e.Item1.Y, e.Item2.Y) > model.Min.Y);
    }

    [Theory, MemberData(nameof(Creatures))]
    public void ACreatureComesInLeftHandedAndFiveUnitsToTheMetre(string name)
    {
        Model model = Resources.Load<Model>(name)!;
        Skeleton skeleton = model.Skeleton!;
        // The feet stand near height zero. At five units to the metre, the upper bound of 2 to 13
        // allows creatures from 0.4 m to 2.6 m.
        Assert.InRange(model.Min.Y, -0.3f, 0.3f);
        Assert.InRange(model.Max.Y, 2, 13);

        // Clockwise faces in left-handed space: the cross product of their sides points the way the normals do (fur lends its skin's).
        int agree = 0, faces = 0;
        foreach (Mesh mesh in model.Meshes)
            for (int i = 0; i < mesh.Indices.Length; i += 3, faces++)
            {
                Vector3 a = mesh.Positions[mesh.Indices[i]], b = mesh.Positions[mesh.Indices[i + 1]], c = mesh.Positions[mesh.Indices[i + 2]];
                if (Vector3.Dot(Vector3.Cross(b - a, c - a), mesh.Normals[mesh.Indices[i]]) > 0)
                    agree++;
            }
        // Three quarters are enough, because a borrowed normal may disagree with the face it is
        // used for.
        Assert.True(agree > faces * 0.75, $"{agree} of {faces} faces look outwards");

        // Bones put together from their parents must end where the mesh was bound.
        Matrix4x4[] poses = new Matrix4x4[skeleton.Bones.Length];
        // Works only if parents come before their children in Bones: a parent's pose must be
        // filled in before it is read, or the child would be multiplied by a zero matrix.
        for (int i = 0; i < poses.Length; i++)
        {
            Bone bone = skeleton.Bones[i];
            Matrix4x4 local = Matrix4x4.CreateScale(bone.Scale) * Matrix4x4.CreateFromQuaternion(bone.Rotation) * Matrix4x4.CreateTranslation(bone.Position);
            // With row vectors the local transform stands on the left and the parent's on the
            // right; a root has a negative parent and is its own pose.
            poses[i] = bone.Parent < 0 ? local : local * poses[bone.Parent];
            Assert.True(Vector3.Distance(poses[i].Translation, skeleton.RestPoses[i].Translation) < 0.01f, bone.Name);
            if (bone.Name.EndsWith(".L"))
                Assert.True(poses[i].Translation.X < 0, $"{bone.Name} lies on the right");
        }
        // The far versions are checked for shape and skeleton only, not for hit zones or clips.
        if (name.EndsWith("_far"))
            return;
        Assert.All(model.Zones, z => Assert.InRange(z.Radius, 0.1f, 3));
        Assert.NotEmpty(model.Zones);
        // At least one clip must serve for walking: it loops, covers ground faster than 1 and
        // carries two events or more.
        Assert.Contains(model.Clips, c => c is { Loops: true, GroundSpeed: > 1, Events.Length: > 1 });
    }

    [Theory, InlineData("creatures/deer", 0.7f), InlineData("creatures/hare_far", 0.6f), InlineData("people/marshal", 0.7f)]
    public void FewerTrianglesReachAsFar(string name, float share)
    {
        Model model = Resources.Load<Model>(name)!;
        // A mesh without a coarse version counts with its full indices, since that is what there
        // is to draw. With a share of 0.7, a model of 3000 indices must come to fewer than 2100.
        Assert.True(model.Meshes.Sum(m => m.Coarse.Length > 0 ? m.Coarse.Length : m.Indices.Length) < model.Meshes.Sum(m => m.Indices.Length) * share);
        foreach (Mesh mesh in model.Meshes.Where(m => m.Coarse.Length > 0))
        {
            // The corners of the box may shift by 2 percent of the model's diagonal, so thinning
            // out must not eat away ears or legs.
            float near = (model.Max - model.Min).Length() * 0.02f;
            Assert.Equal(Corner(mesh.Indices, Vector3.Min), Corner(mesh.Coarse, Vector3.Min), (a, b) => Vector3.Distance(a, b) < near);
            Assert.Equal(Corner(mesh.Indices, Vector3.Max), Corner(mesh.Coarse, Vector3.Max), (a, b) => Vector3.Distance(a, b) < near);

            // Folds the used positions with Vector3.Min or Vector3.Max, which work on each axis by
            // itself, and so gives a corner of the bounding box.
            Vector3 Corner(ushort[] triangles, Func<Vector3, Vector3, Vector3> further) => triangles.Select(i => mesh.Positions[i]).Aggregate(further);
        }
    }

    [Fact]
    public void APieceOfAModelStandsAloneAboutItsOwnPlace()
    {
        Model melon = Resources.Load<Model>("targets/melon")!, piece = Resources.Load<Model>("targets/melon#piece1")!;
        Vector3 home = melon.Skeleton!.RestPoses[melon.Skeleton.IndexOf("piece1")].Translation;
        // The piece must sit clearly away from the model's origin, or the two checks below
        // couldn't tell its own place from the whole model's.
        Assert.True(home.Length() > 0.3f);
        // Clamping leaves zero unchanged only if the origin lies inside the piece's box.
        Assert.True(Vector3.Clamp(Vector3.Zero, piece.Min, piece.Max) == Vector3.Zero, "it lies beside its own place");
        // Moved back by its bone's rest position, the piece's lower corner must fall within the
        // whole, with 0.01 to spare below.
        Assert.True(Vector3.Clamp(piece.Min + home, melon.Min - new Vector3(0.01f), melon.Max) == piece.Min + home, "it lies outside the whole");
        // An unknown piece and an unknown model both give null from Find instead of an exception.
        Assert.Null(PartModelOf("targets/melon#nothing"));
        Assert.Null(PartModelOf("targets/nothing#piece1"));

        static Model? PartModelOf(string name) => Resources.Find<Model>(name);
    }

    [Theory, InlineData("weapons/34", 2.2f, 5), InlineData("fox", 0.8f, 1.6f)]
    public void AModelIsAPictureOfTheInterface(string name, float flattest, float longest)
    {
        Sprite sprite = Resources.Load<Sprite>(name)!;
        // Width over height: the picture has to keep the lengthwise view of its model.
        Assert.InRange(sprite.Size.X / sprite.Size.Y, flattest, longest);
        Assert.Null(Resources.Find<Sprite>("weapons/nothing"));
    }

    [Fact]
    public void ABrokenFileIsNamedInOneLine()
    {
        string file = Path.GetTempFileName();
        File.WriteAllText(file, "glTF, honestly");
        Exception error = Assert.ThrowsAny<Exception>(() => ModelReader.Read("broken", file));
        File.Delete(file);
        Assert.Contains("this is no .glb file", error.Message);
        Assert.DoesNotContain('\n', error.Message);
    }

    [Fact]
    public void WhatNobodyHoldsIsLetGoAfterALevelWithoutIt()
    {
        // The names differ in the last colour only, which makes them separate entries in the
        // cache.
        const string carried = "props/barrel#102030#405060", left = "props/barrel#102030#405061", asked = "props/barrel#102030#405062";
        Model held = Resources.Load<Model>(carried)!;
        WeakReference other = Load(left), shared = Load(asked);
        Resources.LetGo(GC.Collect);
        // The first clearing spares what was loaded since the one before, even though nobody holds
        // it.
        Assert.True(other.IsAlive);
        Load(asked);
        Resources.LetGo(GC.Collect);
        // Between the two clearings only "asked" was requested again, so it stays and "left" goes.
        // "carried" wasn't requested either, but it is still held by a local.
        Assert.Equal((false, true), (other.IsAlive, shared.IsAlive));
        Assert.Same(held, Resources.Load<Model>(carried));

        // By itself, so that no local of this test holds it.
        [MethodImpl(MethodImplOptions.NoInlining)]
        static WeakReference Load(string name) => new(Resources.Load<Model>(name));
    }
}
