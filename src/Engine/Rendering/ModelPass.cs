using System.Numerics;
using Windage.Engine.Rendering.Gpu;
using Windage.Engine.Scene;

namespace Windage.Engine.Rendering;

/// <summary>Draws the models that a camera sees, near ones first, see-through ones the other way round.</summary>
internal sealed unsafe class ModelPass
{
    private const int MostBones = 64;
    private static readonly Material Plain = new();

    private ModelRenderer[] seen = new ModelRenderer[64];
    private float[] distances = new float[64];
    private readonly Vector4[] bones = new Vector4[MostBones * 3];

    public void Draw(View view, DrawList list, int mask, bool seeThrough)
    {
        int count = 0;
        for (int i = 0; i < list.Models.Count; i++)
        {
            ModelRenderer model = list.Models[i];
            if (model.Model is null || (model.Material ?? Plain).IsSeeThrough != seeThrough || !Layers.Holds(mask, model.Object.Layer) || !model.IsSeenBy(view, out float distance))
                continue;
            if (count == seen.Length)
            {
                Array.Resize(ref seen, count * 2);
                Array.Resize(ref distances, count * 2);
            }
            seen[count] = model;
            distances[count++] = seeThrough ? -distance : distance;
        }
        Array.Sort(distances, seen, 0, count);
        for (int i = 0; i < count; i++)
            Draw(view, seen[i]);
        Array.Clear(seen, 0, count);
    }

    private void Draw(View view, ModelRenderer renderer)
    {
        Matrix4x4 place = renderer.Object.Matrix;
        Material material = renderer.Material ?? Plain;
        // An odd number of mirrored axes turns every face round.
        Cull cull = material.TwoSided ? Cull.None : place.GetDeterminant() < 0 ? Cull.Front : Cull.Back;
        if (material.IsSeeThrough)
            DrawState.Set(test: true, write: false, blend: true, cull);
        else
            DrawState.Solid(cull);

        Skeleton? skeleton = renderer.Model!.Skeleton;
        Matrix4x4[]? rest = skeleton?.InverseBind;
        Matrix4x4[] poses = renderer.BonePoses.Length > 0 ? renderer.BonePoses : skeleton?.RestPoses ?? [];
        bool posed = false;
        foreach (Mesh mesh in renderer.Model.Meshes)
        {
            bool skinned = mesh.IsSkinned && rest is not null;
            ShaderProgram program = material.ProgramFor(skinned);
            program.Use(view);
            material.Apply(program);
            Matrix4x4 at = mesh.Bone >= 0 && mesh.Bone < poses.Length ? poses[mesh.Bone] * place : place;
            ShaderProgram.SetPose(program.Locate("place"), at);
            if (skinned)
            {
                int count = Math.Min(rest!.Length, MostBones);
                if (!posed)
                    PoseBones(poses, rest, count);
                posed = true;
                ShaderProgram.Set(program.Locate("bones"), bones.AsSpan(0, count * 3));
            }
            MeshBuffer.Of(mesh).Draw();
        }
    }

    private void PoseBones(Matrix4x4[] poses, Matrix4x4[] rest, int count)
    {
        fixed (Vector4* rows = bones)
            for (int i = 0; i < count; i++)
                ShaderProgram.WriteRows(i < poses.Length ? rest[i] * poses[i] : Matrix4x4.Identity, rows + i * 3);
    }
}
