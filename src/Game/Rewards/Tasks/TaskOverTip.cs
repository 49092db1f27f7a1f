namespace Windage.Rewards.Tasks;

/// <summary>The short word that a task is done. It stands where it hides no button, and steps aside for one that comes up below it.</summary>
[Requires(typeof(Canvas))]
public sealed class TaskOverTip : Component
{
    private const float BelowPlank = 108, Step = 24, LookAgain = 0.15f, StepTime = 0.2f;

    private const int Steps = 10;

    private float wait, low;

    [Child] public UiRect Place { get; set; } = null!;
    [Child("Place/BG/Text")] public Label Words { get; set; } = null!;

    protected override void OnStart()
    {
        low = Place.Anchored.Y;
        Place.Anchored = new Vector2(0, BestHeight());
    }

    protected override void Tick()
    {
        if ((wait += Time.Delta) < LookAgain)
            return;
        wait = 0;
        if (Hidden<Control>(Place.Anchored.Y) > 0)
            Tween.MoveAnchored(Place.Object, new Vector2(0, BestHeight()), StepTime).With(Ease.OutCubic);
    }

    /// <summary>At the lower edge, somewhere below the plank at the top, or at the upper edge. Words may be hidden, but rather not.</summary>
    private float BestHeight()
    {
        float top = Require<Canvas>().Size.Y - Place.Size.Y - low;
        return Enumerable.Range(0, Steps).Select(step => top - BelowPlank - step * Step).Prepend(low).Append(top)
            .MinBy(height => (Hidden<Control>(height), Hidden<Label>(height)));
    }

    /// <summary>How many it would hide there.</summary>
    private int Hidden<T>(float height) where T : Component
    {
        Canvas canvas = Require<Canvas>();
        Vector2 middle = Place.ScreenPoint + new Vector2(0, height - Place.Anchored.Y) * canvas.Scale, size = Place.Size * canvas.Scale;
        return Object.World.Scenes.FindComponents<T>().Count(other =>
        {
            if (other is ScrollView || other.Object.Rect is not { OnCanvas: { } its } rect || its == canvas)
                return false;
            Vector2 apart = Vector2.Abs(rect.ScreenPoint - middle), room = (rect.Size * its.Scale + size) / 2;
            return apart.X < room.X && apart.Y < room.Y;
        });
    }
}
