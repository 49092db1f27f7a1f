/*
 * Redraws with bare Raylib what the engine's first camera sees, as a yardstick for the engine's
 * speed. The constructor does the work once: it takes the view, builds a skinned and a rigid
 * shader, and lets Add copy each visible mesh into Raylib's own form. Draw only walks the finished
 * list, so poses, places and light stay as they were when the object was made. Raylib's window
 * must be open before that, and the DrawList must hold a camera.
 */
using System.Numerics;
using Raylib_cs;
using Windage.Engine.Assets;
using Windage.Engine.Rendering;
using Windage.Engine.Scene;
using Color = Raylib_cs.Color;
using Material = Raylib_cs.Material;
using Mesh = Raylib_cs.Mesh;
using EngineMesh = Windage.Engine.Rendering.Mesh;

namespace Windage.Bench;

/// <summary>The world's models, lights and camera as someone would draw them with nothing but Raylib's own calls, and with the same look.</summary>
internal sealed unsafe class PlainRaylib
{
    /// <summary>Stands in for the engine's own way to place a vertex; light and colour come from the same shader.</summary>
    private const string Placing = """
        in vec3 vertexPosition, vertexNormal;
        in vec4 vertexColor;
        uniform mat4 matModel;
        #ifdef SKINNED
        in vec4 vertexBoneIds, vertexBoneWeights;
        uniform mat4 boneMatrices[32];
        #endif
        void placeVertex(out vec3 spot, out vec3 normal) {
            vec4 p = vec4(vertexPosition, 1.);
            vec3 n = vertexNormal;
        #ifdef SKINNED
            ivec4 b = ivec4(vertexBoneIds);
            mat4 s = boneMatrices[b.x] * vertexBoneWeights.x + boneMatrices[b.y] * vertexBoneWeights.y
                + boneMatrices[b.z] * vertexBoneWeights.z + boneMatrices[b.w] * vertexBoneWeights.w;
            p = s * p;
            n = mat3(s) * n;
        #endif
            spot = (matModel * p).xyz;
            normal = mat3(matModel) * n;
        }
        """;

    private readonly List<(Mesh Mesh, Material Material, Matrix4x4 Place, bool IsLawn)> things = [];
    private readonly Matrix4x4 look;
    private readonly Vector3 eye;
    private readonly Shader skinned, rigid;

    public PlainRaylib(World world)
    {
        DrawList list = world.Shared<DrawList>();
        Engine.Rendering.Camera camera = list.Cameras[0];
        View view = new();
        // Look and eye must be set before the shaders are loaded, because Load writes both into
        // the uniforms.
        view.Look(camera, Engine.Rendering.Screen.Width, Engine.Rendering.Screen.Height);
        (look, eye) = (Matrix4x4.Transpose(view.Project), view.Eye);
        (skinned, rigid) = (Load("#define SKINNED\n#define FINE\n", new Vector4(1.42f, 1.25f, 1.02f, 0.42f)), Load("", new Vector4(1, 1, 1, 0.3f)));
        // DrawMesh sends a mesh's bone matrices to the location kept in this slot, so it must be
        // that of the uniform in Placing.
        skinned.Locs[(int)ShaderLocationIndex.BoneMatrices] = Raylib.GetShaderLocation(skinned, "boneMatrices");
        // What the engine skips as out of sight, a careful program skips too.
        foreach (ModelRenderer model in list.Models.Where(m => m.Model is not null).OrderBy(m => Vector3.Distance(m.Object.Position, eye)))
            if (view.Sees(Vector3.Transform((model.Model!.Min + model.Model.Max) / 2, model.Object.Matrix), (model.Model.Max - model.Model.Min).Length() * 0.8f))
                foreach (EngineMesh mesh in model.Model.Meshes)
                    Add(model, mesh);
        // False sorts before true, so the skinned models come first and the rigid ones, marked as
        // lawn, last.
        things.Sort((a, b) => a.IsLawn.CompareTo(b.IsLawn));
    }

    public void Draw()
    {
        Raylib.BeginDrawing();
        // The engine leaves it off, and without it the old picture's depths would stay.
        Rlgl.EnableDepthMask();
        Raylib.ClearBackground(new Color(153, 194, 222, 255));
        // BeginMode3D turns the depth test on, but its matrices are replaced at once by the two
        // lines below. The look already leads from the world to the screen, so the model-view
        // matrix is the identity.
        Raylib.BeginMode3D(new Camera3D(eye, eye + Vector3.UnitZ, Vector3.UnitY, 46, CameraProjection.Perspective));
        Rlgl.SetMatrixProjection(look);
        Rlgl.SetMatrixModelView(Matrix4x4.Identity);
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(0);
        Rlgl.DisableColorBlend();
        foreach (var (mesh, material, place, _) in things)
            Raylib.DrawMesh(mesh, material, place);
        Rlgl.EnableColorBlend();
        Raylib.EndMode3D();
        Raylib.EndDrawing();
    }

    private void Add(ModelRenderer model, EngineMesh from)
    {
        int count = from.Positions.Length;
        Mesh mesh = new() { VertexCount = count, TriangleCount = from.Indices.Length / 3 };
        mesh.Vertices = (float*)Copy<Vector3>(from.Positions);
        mesh.Normals = (float*)Copy<Vector3>(from.Normals);
        mesh.Colors = (byte*)Copy<uint>(from.Colors);
        mesh.Indices = (ushort*)Copy<ushort>(from.Indices);
        if (from.IsSkinned)
        {
            mesh.BoneIds = (byte*)Copy<byte>(from.Bones);
            mesh.BoneWeights = (float*)Copy<float>(from.Weights);
            Matrix4x4[] rest = model.Model!.Skeleton!.InverseBind, poses = model.BonePoses.Length > 0 ? model.BonePoses : model.Model.Skeleton.RestPoses;
            // The uniform in Placing has room for 32 matrices, so a skeleton may have no more
            // bones than that.
            mesh.BoneCount = rest.Length;
            // System.Numerics multiplies row vectors, so the inverse bind comes first, from the
            // model to the bone, and the pose second. Raylib wants the result transposed.
            mesh.BoneMatrices = (Matrix4x4*)Copy<Matrix4x4>([.. rest.Select((r, i) => Matrix4x4.Transpose(r * poses[i]))]);
        }
        // Mesh is a struct: it must be uploaded before the list takes its copy, or the copy would
        // lack the buffer ids.
        Raylib.UploadMesh(ref mesh, false);
        Material material = Raylib.LoadMaterialDefault();
        material.Shader = from.IsSkinned ? skinned : rigid;
        things.Add((mesh, material, Matrix4x4.Transpose(model.Object.Matrix), !from.IsSkinned));
    }

    private static void* Copy<T>(ReadOnlySpan<T> values) where T : unmanaged
    {
        // The size is in bytes: 100 vectors of three floats take 1200. The memory is Raylib's, so
        // the garbage collector neither moves nor frees it while the mesh points to it.
        void* made = Raylib.MemAlloc((uint)(values.Length * sizeof(T)));
        values.CopyTo(new Span<T>(made, values.Length));
        return made;
    }

    private Shader Load(string defines, Vector4 fur)
    {
        string folder = Path.Combine(Resources.Content.Root, "shaders");
        // GLSL itself knows no #include, so the files are pasted in as text, with Placing where
        // the engine's model.glsl would stand.
        string body = File.ReadAllText(Path.Combine(folder, "body.glsl")).Replace("#include \"light.glsl\"", File.ReadAllText(Path.Combine(folder, "light.glsl"))).Replace("#include \"model.glsl\"", Placing);
        // Both stages come from one text: VERTEX or FRAGMENT tells them apart, and VARYING turns
        // the same declarations into outputs or inputs. The version must stay the first line.
        Shader shader = Raylib.LoadShaderFromMemory($"#version 330\n#define VERTEX\n#define VARYING out\n{defines}{body}", $"#version 330\n#define FRAGMENT\n#define VARYING in\n{defines}{body}");
        // Raylib goes on with a white one, which costs next to nothing: whoever stands beside it looks slow.
        if (shader.Id == Rlgl.GetShaderIdDefault())
            throw new InvalidOperationException("the plain program can't use the shader 'body'; see the lines above");
        Raylib.SetShaderValueMatrix(shader, Raylib.GetShaderLocation(shader, "project"), look);
        Daylight day = Daylight.Current;
        Set("color", [Vector4.One]);
        Set("day", [Vector4.One]);
        Set("fur", [fur]);
        // These eight vectors are told apart by position alone, so their order must match the
        // shader's array.
        Set("air", [new(eye, 0), new(day.Sun, day.Wind), new(day.SunColor, day.Exposure), new(day.SkyColor, 0), new(day.Bounce, 0), new(day.Fog, 0),
            new(day.FogSun, 0), new(day.FogHalf, day.FogMost, day.Mist, day.MistTop)]);
        return shader;

        void Set(string name, Vector4[] values) =>
            Raylib.SetShaderValueV(shader, Raylib.GetShaderLocation(shader, name), values, ShaderUniformDataType.Vec4, values.Length);
    }
}
