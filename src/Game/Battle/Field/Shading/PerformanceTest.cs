using System.Diagnostics;

namespace Windage.Battle.Field.Shading;

/// <summary>Draws one small thing again and again behind the start screen, to learn how fast this computer is.</summary>
[Requires(typeof(Camera))]
public sealed class PerformanceTest : Component
{
    private const int Batches = 1000, DrawsInBatch = 100, MostMilliseconds = 24;
    private static readonly Vector3 OutOfSight = new(0, 0, -10000);

    private int _TotalDrawTimes, _FrameCount;
    private long _TotalDrawMilliseconds;

    public Model mesh { get; set; } = StandInBox.Make();
    public Material mat { get; set; } = new();
    public int _FrameNum { get; set; } = 30;

    /// <summary>The test runs.</summary>
    [Hidden] public bool BeginTest { get; set; }

    /// <summary>Called once it has ended.</summary>
    [Hidden] public Action? splash { get; set; }

    /// <summary>Draws in a millisecond so far.</summary>
    [Hidden] public float MeshScore { get; private set; }

    protected override void OnCreated() => Require<Camera>().AfterDraw += Measure;

    private void Measure(Camera camera)
    {
        if (!BeginTest || !IsRunning)
            return;
        Stopwatch watch = new();
        long passed = 0;
        for (int i = 0; i < Batches && passed <= MostMilliseconds; i++)
        {
            watch.Start();
            DrawingTest.Draw(mesh.Meshes[0], mat, OutOfSight, DrawsInBatch);
            watch.Stop();
            passed += watch.ElapsedMilliseconds;
            _TotalDrawTimes += DrawsInBatch;
        }
        _TotalDrawMilliseconds += passed;
        // So fast that the clock saw nothing.
        MeshScore = _TotalDrawMilliseconds > 0 ? _TotalDrawTimes / (float)_TotalDrawMilliseconds : float.MaxValue;
        if (++_FrameCount <= _FrameNum)
            return;
        BeginTest = false;
        DetectHardware.Instance.ModifyPerformance_mesh(MeshScore);
        splash?.Invoke();
    }
}
