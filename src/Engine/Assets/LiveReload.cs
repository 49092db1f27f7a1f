using System.Collections.Concurrent;
using Windage.Engine.Scene;

namespace Windage.Engine.Assets;

/// <summary>
/// Picks up content files that are edited while the game runs. New sprites, models and sounds take the place of the old ones wherever
/// a component holds them; objects made from a template get the values that changed in it.
/// </summary>
public sealed class LiveReload : IBeginPhase, IDisposable
{
    private const string Parts = "templates/parts/";

    private readonly World world;
    private readonly FileSystemWatcher watcher;
    private readonly ConcurrentDictionary<string, bool> changed = new();
    private long quietSince;

    private LiveReload(World world)
    {
        this.world = world;
        watcher = new FileSystemWatcher(Resources.Content.Root) { IncludeSubdirectories = true, InternalBufferSize = 65536 };
        watcher.Changed += Note;
        watcher.Created += Note;
        watcher.Renamed += Note;
        watcher.EnableRaisingEvents = true;
    }

    /// <summary>Told when files were taken in; false when some change shows only in what is made from now on.</summary>
    public event Action<bool>? Reloaded;

    /// <summary>The content is the one that is edited: a game as shipped keeps its files.</summary>
    public static bool IsPossible => File.Exists(Path.Combine(Resources.Content.Root, "..", "Windage.slnx"));

    /// <summary>None when that is not possible.</summary>
    public static LiveReload? Start(World world) => IsPossible ? world.Share(new LiveReload(world)) : null;

    private void Note(object sender, FileSystemEventArgs change)
    {
        changed[change.FullPath] = true;
        Volatile.Write(ref quietSince, Environment.TickCount64);
    }

    public void BeginFrame()
    {
        // Editors write a file in several steps.
        if (changed.IsEmpty || Environment.TickCount64 - Volatile.Read(ref quietSince) < 120)
            return;
        string[] files = [.. changed.Keys.Where(File.Exists)];
        changed.Clear();
        if (files.Length > 0)
            TakeIn(files);
    }

    /// <summary>Takes in files that were changed, given by their full paths.</summary>
    internal void TakeIn(IReadOnlyList<string> files)
    {
        Resources.Content.Rescan();
        bool complete = true;
        List<(object, object)> assets = [];
        foreach (string full in files)
        {
            string file = Path.GetRelativePath(Resources.Content.Root, full).Replace('\\', '/');
            bool isPart = file.StartsWith(Parts, StringComparison.OrdinalIgnoreCase);
            if (isPart)
                TemplateReader.ForgetParts();
            foreach (var (old, made) in isPart ? Resources.RenewAll<Template>() : Resources.Renew(file))
            {
                if (old is Template template)
                    complete &= template.Patch((Template)made, world);
                else
                    assets.Add((old, made));
            }
            Log.Info($"reloaded {file}");
        }
        if (assets.Count > 0)
            Replace(assets);
        Reloaded?.Invoke(complete);
    }

    private void Replace(List<(object Old, object New)> assets)
    {
        foreach (SceneObject thing in world.Scenes.Everything())
            foreach (Component component in thing.Components)
                foreach (Member member in Members.Of(component.GetType()).All)
                    if (!member.Type.IsValueType && member.Get(component) is { } held && assets.Find(a => ReferenceEquals(a.Old, held)).New is { } next)
                        member.Set(component, next);
    }

    public void Dispose() => watcher.Dispose();
}
