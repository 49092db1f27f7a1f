/*
 * Runs as one routine started from OnStart, after the scene is laid out and the newest earlier
 * report is read into before. It first measures the scene without effects, then takes the effects
 * one by one: Create times the load and the copies, Measure samples the pictures while they play,
 * and Show rebuilds the table. mReports grows as it goes and is logged and written at the end. The
 * reports keep raw numbers; the empty scene's cost is taken off only for the table.
 */
using System.Collections;
using System.Diagnostics;
using System.Globalization;
using Windage.DevTools.Scenes;
using Windage.Engine.Rendering.Effects;

namespace Windage.DevTools.Tools;

/// <summary>
/// Plays ten copies of each effect and tells what they cost, the dearest first, beside what they cost the last time. The whole report lies in
/// .build/reports.
/// </summary>
[TestScene("Report/Effects", Settles = 16)]
public sealed class TestPracticeSystemTool : Component
{
    public const string mEffectPrefab = "Prefabs/Effect/";
    /// <summary>
    /// The first also divides the creation time and picks out one copy's share in Measure. The
    /// second is both how many of the dearest pictures are averaged and the cap on fpsNum.
    /// </summary>
    private const int mCreateCount = 10, mTopFrame = 60;
    private const string ReportName = "ParticleReport-";

    private readonly List<EffectReport> mReports = [];
    private readonly Dictionary<string, EffectReport> before = [];
    /// <summary>
    /// Gets no copies, so Measure records what a picture costs without effects.
    /// </summary>
    private readonly EffectReport nothing = new();
    private PictureWork work = null!;
    private SceneObject table = null!, row = null!;

    /// <summary>Seconds that each is watched.</summary>
    public float mEffectDuration { get; set; } = 5;

    public IReadOnlyList<EffectReport> Reports => mReports;

    protected override void OnStart()
    {
        Studio.Outdoors(Object, new Vector3(0, -9, 0), 18);
        work = Object.World.Shared<PictureWork>();
        table = Studio.Make("DevTools/EffectTable");
        row = table["Card/Rows/Content/Row"];
        row.Active = false;
        // The time in the name runs from year to minute at fixed width, so the greatest name is
        // the latest report. With no match Max gives null and before stays empty.
        if (Directory.Exists(CSVHelper.Folder) && Directory.GetFiles(CSVHelper.Folder, ReportName + "*.csv").Max() is { } last)
            foreach (EffectReport report in CSVHelper.GetTableData<EffectReport>(CSVHelper.ReadString(last)).Values)
                before[report.effectName] = report;
        BeginEffectTest();
    }

    public void BeginEffectTest() => StartRoutine(AnalyzeEffects(GetAllFiles()));

    /// <summary>Every effect there is.</summary>
    private static string[] GetAllFiles() => [.. EffectScenes.Names];

    private IEnumerator AnalyzeEffects(string[] mEffectNames)
    {
        yield return Wait.Seconds(1);
        yield return Measure(nothing, 2);
        foreach (string name in mEffectNames)
        {
            table["Card/Now"].Require<Label>().Text = $"{mReports.Count + 1} of {mEffectNames.Length}: {name}";
            GC.Collect();
            yield return null;
            // fpsNum starts at its cap because Measure leaves it alone when no picture was made.
            EffectReport report = new() { id = mReports.Count + 1, effectName = name, fpsNum = mTopFrame };
            mReports.Add(report);
            Create(report);
            yield return Measure(report, mEffectDuration);
            report.Clear();
            Show();
        }
        table["Card/Now"].Require<Label>().Text = $"{mReports.Count} effects in .build/reports";
        PrintReport2Excel();
    }

    private void PrintReport2Excel()
    {
        Log.Info($"Start print report = {mReports.Count}");
        foreach (EffectReport report in mReports)
            Log.Info(report.ToString());
        CSVHelper.WriteCSV(ReportName + DateTime.Now.ToString("yyyy_MM_dd_HH_mm", CultureInfo.InvariantCulture), CSVHelper.GetCSVContent(mReports.ToDictionary(static report => report.id)));
    }

    private void Create(EffectReport report)
    {
        // Forgotten first, so that the load is timed and not the handing out of a template kept
        // from before.
        Resources.Forget(mEffectPrefab + report.effectName);
        long start = Stopwatch.GetTimestamp();
        Template template = Resources.Load<Template>(mEffectPrefab + report.effectName)!;
        report.loadTime = (float)Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        start = Stopwatch.GetTimestamp();
        for (int i = 0; i < mCreateCount; i++)
            report.mFxList.Add(template.Instantiate(Object));
        report.createTime = (float)Stopwatch.GetElapsedTime(start).TotalMilliseconds / mCreateCount;

        // One copy stands for all in the counts, since they come from the same template.
        SceneObject first = report.mFxList[0];
        report.totalPsCount = first.GetAllInChildren<ParticleEffect>().Sum(static effect => effect.SystemCount);
        Material[] materials = [.. first.GetAllInChildren<ModelRenderer>().Select(static shown => shown.Material).OfType<Material>().Distinct()];
        (report.activeRenderCount, report.materialCount) = (first.GetAllInChildren<ModelRenderer>().Count(), materials.Length);
        Dictionary<Texture, TexInfo> textures = EffectReport.GetTextureMemAndCount(materials);
        (report.texMemBytes, report.texMemCount) = ($"{textures.Values.Sum(static texture => texture.bytes) / 1024}kb", textures.Count);
        foreach (SceneObject copy in report.mFxList)
        {
            // Switched on and played only after both times are taken, so that createTime holds the
            // making alone.
            copy.Active = true;
            copy.Position = new Vector3(0, 0.2f, 0);
            Utils.PlayParticles(copy);
        }
    }

    /// <summary>Pictures count by what they took to make: the screen's own pace would hide it.</summary>
    private IEnumerator Measure(EffectReport report, float seconds)
    {
        // Listed copy by copy, so the first tenth belongs to the first copy: 30 effects in ten
        // copies leave 3 to watch. Particles are thus counted for one copy, while the render times
        // are those of all ten.
        ParticleEffect[] all = [.. report.mFxList.SelectMany(static copy => copy.GetAllInChildren<ParticleEffect>())];
        ParticleEffect[] watched = all[..(all.Length / mCreateCount)];
        List<double> frames = [];
        (report.minRenderTime, report.maxRenderTime) = (float.MaxValue, 0);
        int seen = work.Made;
        // On a slow machine the game's time goes slower than the clock.
        long start = Stopwatch.GetTimestamp();
        for (float t = 0; t < seconds && Stopwatch.GetElapsedTime(start).TotalSeconds < seconds; t += Time.UnscaledDelta)
        {
            yield return null;
            report.maxParticleCount = Math.Max(report.maxParticleCount, watched.Sum(static effect => effect.Alive));
            // Effects that have run out start again, or the later pictures would be cheaper than
            // the earlier ones.
            foreach (ParticleEffect effect in all)
                if (!effect.IsPlaying)
                    effect.Play();
            // The counter hasn't moved, so Latest is still the picture already noted and would
            // count twice.
            if (work.Made == seen)
                continue;
            seen = work.Made;
            frames.Add(work.Latest);
            // The reports hold hundredths of a second: a picture of 16 ms is kept as 1.6, and
            // Milliseconds multiplies by 10 again.
            float hundredths = (float)work.Latest / 10;
            report.minRenderTime = Math.Min(report.minRenderTime, hundredths);
            if (hundredths > report.maxRenderTime)
                (report.maxRenderTime, report.maxRenderOccurTime) = (hundredths, t);
        }
        // Without pictures the minimum would stay at float.MaxValue.
        if (frames.Count == 0)
        {
            report.minRenderTime = 0;
            yield break;
        }
        frames.Sort();
        report.topFramesAvgRenderTime = (float)frames.TakeLast(mTopFrame).Average() / 10;
        // The middle one of the sorted times, which a few slow pictures hardly move; of four it is
        // the third.
        report.usualRenderTime = (float)frames[frames.Count / 2] / 10;
        // Reckoned from the slowest picture: 25 ms gives 40, while 5 ms would give 200 and is
        // capped at 60. The 1 keeps a time of 0 from being a divisor.
        report.fpsNum = (int)Math.Min(mTopFrame, 1000 / Math.Max(frames[^1], 1));
    }

    private void Show()
    {
        SceneObject rows = row.Parent!;
        // Backwards, since destroying shortens the list. Child 0 is spared: it must be the hidden
        // row that the lines are copied from.
        for (int i = rows.ChildCount - 1; i > 0; i--)
            rows.Child(i).DestroyNow();
        foreach (EffectReport report in mReports.OrderByDescending(static report => report.usualRenderTime))
        {
            SceneObject line = row.Instantiate(rows);
            line.Active = true;
            Write("Name", report.effectName);
            Write("Picture", Milliseconds(report));
            Write("Before", before.TryGetValue(report.effectName, out EffectReport? last) ? Milliseconds(last) : "");
            Write("Particles", $"{report.maxParticleCount}");
            Write("Make", report.createTime.ToString("0.0", CultureInfo.InvariantCulture));
            line.Require<Button>().Clicked += () => SceneKeys.Open(TestScenes.Find($"Effect/{report.effectName}")!);

            void Write(string cell, string text) => line[cell].Require<Label>().Text = text;
        }
    }

    /// <summary>
    /// Takes off this run's empty scene, from the earlier report's numbers too, and stops at 0. A
    /// usual time of 1.9 with 0.4 for nothing reads 15.0.
    /// </summary>
    private string Milliseconds(EffectReport report) => (Math.Max(report.usualRenderTime - nothing.usualRenderTime, 0) * 10).ToString("0.0", CultureInfo.InvariantCulture);
}
