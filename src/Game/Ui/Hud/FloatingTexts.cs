namespace Windage.Ui.Hud;

/// <summary>Pooled texts that stay on a place of the world, wherever that is seen, until their clip is over.</summary>
internal sealed class FloatingTexts
{
    /// <summary>Half of what a text takes: at the picture's edge it can still be read.</summary>
    private const float Room = 150;

    /// <summary>None is put higher: there stand other words.</summary>
    public float Highest { get; set; } = float.MaxValue;

    /// <summary>How far to the right of their places they stand.</summary>
    public float Aside { get; init; }

    private readonly List<(CreatUIData Data, Vector3 Point, float Below)> all = [];

    /// <summary>Makes one below the panel; what comes after it, if anything, is called once it has gone. None without its template.</summary>
    /// <param name="below">How far under the point, on the panel.</param>
    public SceneObject? Add(UITag tag, SceneObject panel, Vector3 point, Action? next = null, float below = 0)
    {
        if (Items.Take(tag, panel) is not { } made)
            return null;
        made.LocalPosition = Place(point, below);
        all.Add((new CreatUIData(made, Game.DelayedCall(() =>
        {
            all.RemoveAll(text => text.Data.target == made);
            Items.GiveBack(made);
            next?.Invoke();
        }, BattleDataSource.AnimationPlay(made.Get<ClipPlayer>()))), point, below));
        return made;
    }

    public void Tick()
    {
        for (int i = 0; i < all.Count; i++)
            all[i].Data.target.LocalPosition = Place(all[i].Point, all[i].Below);
    }

    private Vector3 Place(Vector3 point, float below)
    {
        Vector3 place = BattleDataSource.Instance.PlaceOnPanels(point);
        (place.X, place.Y) = (place.X + Aside, Math.Min(place.Y - below, Highest));
        float side = UIBaseController.Instance is { } panels ? panels.GetLayerTransform(UILayer.Overlay).Require<Canvas>().Size.X / 2 - Room : 0;
        return side > 0 ? place with { X = Math.Clamp(place.X, -side, side) } : place;
    }

    public void Clear()
    {
        foreach (var (text, _, _) in all)
        {
            Game.CancelCall(text.leaving);
            Items.GiveBack(text.target);
        }
        all.Clear();
    }
}
