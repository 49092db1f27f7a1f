namespace Windage.Ui.Widgets;

/// <summary>Weapons side by side: arrows and swipes bring the next to the front, where it turns.</summary>
public sealed class WeaponCarousel : Component
{
    private List<SceneObject?> models = [];

    [Child] public ScrollView3DUtil Row { get; set; } = null!;
    [Child] public Button Left { get; set; } = null!;
    [Child] public Button Right { get; set; } = null!;
    [Child] public PageDots Dots { get; set; } = null!;

    /// <summary>Told which weapon of the list is in front; also of the first.</summary>
    public event Action<int>? Changed;

    /// <summary>They can't be turned over for now.</summary>
    [Hidden] public bool IsHeld { get; set; }

    protected override void OnCreated()
    {
        Left.Clicked += () => Turn(Row.MoveLeft);
        Right.Clicked += () => Turn(Row.MoveRight);
        Row.OnPageChange += OnPageChanged;
    }

    private void Turn(Action way)
    {
        if (!IsHeld)
            way();
    }

    public void Show(IReadOnlyList<int> weapons, int first = 0)
    {
        models = Row.ShowWeapons(weapons);
        if (weapons.Count == 0)
            OnPageChanged(0);
        Row.SetIndex(first);
    }

    private void OnPageChanged(int index)
    {
        Left.Object.Active = Right.Object.Active = models.Count > 1;
        (Left.Interactable, Right.Interactable) = (index > 0, index < Row.MaxIndex);
        Dots.Show(index, models.Count);
        for (int i = 0; i < models.Count; i++)
            if (models[i] is { } model)
            {
                model.Require<TouchHelp>().canRotate = i == index;
                if (i != index)
                    model.LocalRotation = Quaternion.Identity;
            }
        if (index < models.Count)
            Changed?.Invoke(index);
    }
}
