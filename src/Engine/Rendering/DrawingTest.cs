using System.Numerics;
using Windage.Engine.Rendering.Gpu;

namespace Windage.Engine.Rendering;

/// <summary>Draws at once, outside of any scene: for whoever measures the graphics card. To be called while a camera's picture is finished.</summary>
public static class DrawingTest
{
    private static readonly View Plain = new();

    public static void Draw(Mesh mesh, Material material, Vector3 place, int times)
    {
        Plain.LookAtScreen(Screen.Width, Screen.Height);
        DrawState.Solid();
        ShaderProgram program = material.ProgramFor(bones: false).Use(Plain);
        material.Apply(program);
        ShaderProgram.SetPose(program.Locate("place"), Matrix4x4.CreateTranslation(place));
        MeshBuffer buffer = MeshBuffer.Of(mesh);
        for (int i = 0; i < times; i++)
            buffer.Draw();
    }
}
