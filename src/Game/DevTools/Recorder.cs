using SkiaSharp;
using Windage.Engine.Audio;

namespace Windage.DevTools;

/// <summary>Takes the pictures and sounds that the command line asks for. The world is stepped by hand, so the same scene gives the same picture.</summary>
internal sealed class Recorder(World world, GameWindow window, LaunchOptions options)
{
    private const int InRow = 8, MostRows = 60, FilmHeight = 568;
    private const float RowSeconds = 4;

    public void Record(float settles)
    {
        if (options.Sound is { } sound)
        {
            SaveSound(sound);
            return;
        }
        Pass(options.After ?? settles);
        if (options.Shot is { } shot)
        {
            window.Screenshot(shot);
            Console.WriteLine(shot);
        }
        if (options.Film is { } film)
        {
            SaveFilm(film);
            Console.WriteLine(film);
        }
    }

    /// <summary>One picture of each, and a line for each that made a mistake.</summary>
    public void Tour(IEnumerable<TestScene> scenes, string folder)
    {
        foreach (TestScene scene in scenes)
        {
            int faults = world.FaultCount;
            scene.Open();
            Pass(options.After ?? scene.Settles);
            string path = Path.Combine(folder, scene.Name.Replace('/', '-') + ".png");
            window.Screenshot(path);
            Console.WriteLine(world.FaultCount == faults ? path : $"{path}  {world.FaultCount - faults} faults");
        }
    }

    /// <summary>From the first moment, unless told otherwise.</summary>
    private void SaveSound(string path)
    {
        if (options.After is { } after)
            Pass(after);
        using SoundRecording recording = Mixer.Record(world);
        Pass(options.Seconds);
        recording.Save(path);
        Console.WriteLine(path);
    }

    private void Pass(float seconds)
    {
        int ticks = Math.Max((int)MathF.Round(seconds * 60), 1);
        for (int i = 0; i < ticks && !world.HasQuit; i++)
        {
            Resources.FinishLoads();
            AsyncTask.Instance.Finish();
            window.Step();
            // Some things, such as effects that look at the picture, only live when they are drawn now and then.
            if (i % 10 == 9)
                window.Draw();
        }
    }

    /// <summary>Pictures side by side at half size, a moment apart; a long film gets more rows, and a very long one has longer moments.</summary>
    private void SaveFilm(string path)
    {
        string one = Path.Combine(Path.GetTempPath(), $"windage-film-{Environment.ProcessId}.png");
        SKSurface? strip = null;
        int width = Screen.Width * FilmHeight / Screen.Height, rows = Math.Clamp((int)MathF.Round(options.Seconds / RowSeconds), 1, MostRows), pictures = InRow * rows;
        for (int i = 0; i < pictures; i++)
        {
            if (i > 0)
                Pass(options.Seconds / (pictures - 1));
            window.Screenshot(one);
            using SKImage picture = SKImage.FromEncodedData(one);
            strip ??= SKSurface.Create(new SKImageInfo(width * InRow, FilmHeight * rows));
            (int row, int column) = Math.DivRem(i, InRow);
            strip.Canvas.DrawImage(picture, SKRect.Create(column * width, row * FilmHeight, width, FilmHeight), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        }
        File.Delete(one);
        using SKData data = strip!.Snapshot().Encode(SKEncodedImageFormat.Png, 90);
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        File.WriteAllBytes(path, data.ToArray());
        strip.Dispose();
    }
}
