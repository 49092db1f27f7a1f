/*
 * Measures what each part of the picture costs by comparing the median time of some pictures with
 * it and without it. F2 leads through Begin to the routine Measure, which sorts all that is drawn
 * into parts, then measures them in turn, round after round. A Part holds in Things what it found
 * and in Out what it has taken from the picture. Whoever drops a part must first call Show, or its
 * things stay hidden.
 */
using System.Collections;
using System.Globalization;
using Windage.Engine.Input;

namespace Windage.DevTools.Tools;

/// <summary>
/// F2 while developing: what each part of the picture costs. One after the other is left out for a moment, and the time that this saves is told. A
/// tap leaves a part out until the next.
/// </summary>
public sealed class StatuimProfilerTest : Component
{
    /// <summary>Pictures that are compared, and those that the change itself may disturb.</summary>
    private const int Compared = 12, Settling = 2;

    /// <summary>How much a new measure counts.</summary>
    private const double Share = 0.4;

    private readonly List<Part> parts = [];
    private readonly List<double> times = [];
    private PictureWork work = null!;
    private Routine? measuring;

    [Child] public SceneObject Page { get; set; } = null!;
    [Child("Page/Whole")] public Label Whole { get; set; } = null!;
    [Child("Page/Rows/Row")] public SceneObject goToggle { get; set; } = null!;

    public static void Watch() => Engine.Assets.Resources.Load<Engine.Assets.Template>("DevTools/PictureCosts")!.Instantiate().SurviveLoads();

    protected override void OnCreated()
    {
        (Page.Active, goToggle.Active) = (false, false);
        work = Object.World.Shared<PictureWork>();
        Object.World.Scenes.ActiveChanged += Forget;
    }

    protected override void OnDestroyed() => Object.World.Scenes.ActiveChanged -= Forget;

    protected override void Tick()
    {
        if (!Keys.WasPressed(Key.F2))
            return;
        // Turned before Begin, which reads it to decide whether to measure.
        Page.Active = !Page.Active;
        Begin();
    }

    /// <summary>What was left out is gone with its scene.</summary>
    private void Forget(LoadedScene before, LoadedScene now)
    {
        // Emptied before Begin, whose Show would otherwise put things of the old scene back into
        // the picture.
        foreach (Part part in parts)
            part.Out.Clear();
        Begin();
    }

    /// <summary>
    /// Starts afresh, or only cleans up when the page is closed. The routine is stopped first,
    /// since it may be halfway through with a part hidden; Show then brings that back. Costs and
    /// the player's choices go with the parts.
    /// </summary>
    private void Begin()
    {
        measuring?.Stop();
        foreach (Part part in parts)
        {
            part.Show();
            part.Row.DestroyNow();
        }
        parts.Clear();
        measuring = Page.Active ? StartRoutine(Measure()) : null;
    }

    private IEnumerator Measure()
    {
        while (true)
        {
            FindParts();
            foreach (Part part in parts.ToArray())
            {
                if (part.IsOut)
                    continue;
                // The whole is measured again before each part, so that both medians come from
                // nearly the same view. It lacks the parts that the player left out.
                yield return Gather(null);
                double whole = Median();
                yield return Gather(part);
                // The first measure counts in full, later ones by Share: from a cost of 2.0 and a
                // new saving of 3.0 comes 2.4.
                part.Cost += (whole - Median() - part.Cost) * (part.Cost == 0 ? 1 : Share);
                Whole.Text = string.Create(CultureInfo.InvariantCulture, $"A picture takes {whole:0.0} ms");
                part.Write();
            }
            // Needed when there is no part to measure, as the loop would otherwise never give way
            // and the game would stand still.
            yield return null;
        }
    }

    /// <summary>Gathers the times of some pictures, without that part.</summary>
    private IEnumerator Gather(Part? without)
    {
        without?.Hide();
        times.Clear();
        // Starting at picture 100, first is 102, so 101 and 102 are passed over and 103 to 114 are
        // counted. A tick without a new picture adds nothing.
        for (int last = work.Made, first = last + Settling; times.Count < Compared;)
        {
            yield return null;
            if (work.Made == last)
                continue;
            last = work.Made;
            if (last > first)
                times.Add(work.Latest);
        }
        // A tap may have left the part out in the meantime; then it stays hidden.
        if (without is { IsOut: false })
            without.Show();
    }

    /// <summary>
    /// Sorts in place and takes the seventh of twelve, so a single long picture hardly matters.
    /// </summary>
    private double Median()
    {
        times.Sort();
        return times[times.Count / 2];
    }

    private void FindParts()
    {
        // Only Things is gathered anew; Out must stay, being the sole record of what is hidden.
        foreach (Part part in parts)
            part.Things.Clear();
        DrawList list = DrawList.Current;
        // The page's own canvas is passed over, or measuring the panels would hide it. What is
        // drawn on the screen counts as panels even if it is a component; other components go by
        // their type, the rest by stage.
        foreach (IDrawn thing in list.Others)
            if (thing is not Canvas canvas || canvas.Object != Object)
                PartOf(thing.Stage == DrawStage.Screen ? "panels" : thing is Component one ? one.GetType().Name : thing.Stage switch
                {
                    DrawStage.Solid => "land, trees, grass",
                    DrawStage.Sky => "sky",
                    _ => "light in the air",
                }).Things.Add(thing);
        foreach (ModelRenderer model in list.Models)
            if (model.Model is not null)
                PartOf($"models: {Layers.NameOf(model.Object.Layer)}").Things.Add(model);
        foreach (Part part in parts)
        {
            // Things that came up since the part was left out are hidden too, and are counted
            // through Out.
            if (part.IsOut)
                part.Hide();
            part.Count = part.Things.Count + part.Out.Count;
        }
        // Copied first, because the list is changed while walking through it.
        foreach (Part part in parts.Where(static part => part.Count == 0).ToArray())
        {
            part.Row.DestroyNow();
            parts.Remove(part);
        }
    }

    /// <summary>
    /// A known part is returned with its cost and the player's choice, which is how both last from
    /// round to round.
    /// </summary>
    private Part PartOf(string name)
    {
        if (parts.Find(part => part.Name == name) is { } known)
            return known;
        Part part = new(name, goToggle.Instantiate(goToggle.Parent));
        part.Row.Active = true;
        part.Write();
        parts.Add(part);
        return part;
    }

    private sealed class Part
    {
        public readonly string Name;
        public readonly SceneObject Row;
        public readonly List<object> Things = [], Out = [];
        public double Cost;
        public int Count;

        public Part(string name, SceneObject row)
        {
            (Name, Row) = (name, row);
            // Being out now is what the tap asks to end, so IsOut serves as the new visibility.
            row.Require<Button>().Clicked += () => onToggleValueChanged(IsOut);
        }

        /// <summary>The player wants it left out.</summary>
        public bool IsOut { get; private set; }

        private void onToggleValueChanged(bool visible)
        {
            IsOut = !visible;
            if (visible)
                Show();
            else
                Hide();
            Write();
        }

        /// <summary>
        /// Out takes only what was really removed here, so that Show undoes no more than that. A
        /// second call finds Things empty and leaves Out as it is.
        /// </summary>
        public void Hide()
        {
            foreach (object thing in Things)
            {
                if (thing is ModelRenderer { Enabled: true } model)
                    model.Enabled = false;
                else if (thing is IDrawn drawn)
                    DrawList.Current.Remove(drawn);
                else
                    continue;
                Out.Add(thing);
            }
            Things.Clear();
        }

        public void Show()
        {
            // Things may have ended while hidden: destroyed models stay disabled and components no
            // longer running aren't added. One that is back in the list already isn't added twice.
            foreach (object thing in Out)
                if (thing is ModelRenderer model)
                    model.Enabled = !model.IsDestroyed;
                else if (thing is not Component { IsRunning: false } && !DrawList.Current.Others.Contains((IDrawn)thing))
                    DrawList.Current.Add((IDrawn)thing);
            Out.Clear();
        }

        public void Write()
        {
            Row["Name"].Require<Label>().Text = Name;
            Row["Count"].Require<Label>().Text = $"{Count}";
            // Chance can make a saving negative; it is shown as 0 but kept as it is for the next
            // average.
            Row["Cost"].Require<Label>().Text = IsOut ? "left out" : Math.Max(Cost, 0).ToString("0.0 ms", CultureInfo.InvariantCulture);
        }
    }
}
