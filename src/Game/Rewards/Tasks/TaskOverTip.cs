namespace Windage.Rewards.Tasks;

/// <summary>The short word that a task is done. It stands where it hides no button, and steps aside for one that comes up below it.</summary>
[Requires(typeof(Canvas))]
public sealed class TaskOverTip : Component
{
    private const float BelowPlank = 108, Step = 24, LookAgain = 0.15f, StepTime = 0.2f;

    private const int Steps = 10;

    // Kept, since a battle may go on behind it.
    private readonly List<Control> controls = [];
    private readonly List<Label> labels = [];

    private float wait, low;

    [Child] public UiRect Place { get; set; } = null!;
    [Child("Place/BG/Text")] public Label Words { get; set; } = null!;

    protected override void OnStart()
    {
        low = Place.Anchored.Y;
        Object.World.Scenes.FindComponents(controls);
        Place.Anchored = new Vector2(0, BestHeight());
    }

    protected override void Tick()
    {
        if ((wait += Time.Delta) < LookAgain)
            return;
        wait = 0;
        float height = Place.Anchored.Y;
        Object.World.Scenes.FindComponents(controls);
        if (Hidden(controls, height) > 0 && BestHeight() is var best && best != height)
            Tween.MoveAnchored(Place.Object, new Vector2(0, best), StepTime).With(Ease.OutCubic);
    }

    /// <summary>At the lower edge, somewhere below the plank at the top, or at the upper edge. Words may be hidden, but rather not.</summary>
    private float BestHeight()
    {
        Object.World.Scenes.FindComponents(labels);
        float top = Require<Canvas>().Size.Y - Place.Size.Y - low, best = low;
        (int, int) fewest = Hides(low);
        for (int step = 0; step <= Steps; step++)
        {
            float height = step == Steps ? top : top - BelowPlank - step * Step;
            if (Hides(height) is var hides && hides.CompareTo(fewest) < 0)
                (best, fewest) = (height, hides);
        }
        return best;

        (int, int) Hides(float height) => (Hidden(controls, height), Hidden(labels, height));
    }

    /// <summary>How many of them it would hide there.</summary>
    private int Hidden<T>(List<T> others, float height) where T : Component
    {
        Canvas canvas = Require<Canvas>();
        Vector2 middle = Place.ScreenPoint + new Vector2(0, height - Place.Anchored.Y) * canvas.Scale, size = Place.Size * canvas.Scale;
        int hidden = 0;
        foreach (T other in others)
        {
            if (other is ScrollView || other.Object.Rect is not { OnCanvas: { } its } rect || its == canvas)
                continue;
            Vector2 apart = Vector2.Abs(rect.ScreenPoint - middle), room = (rect.Size * its.Scale + size) / 2;
            if (apart.X < room.X && apart.Y < room.Y)
                hidden++;
        }
        return hidden;
    }
}
