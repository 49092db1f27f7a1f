namespace Windage.Ui.Widgets;

/// <summary>A row of models of which one is in front: buttons and swipes bring its neighbours there.</summary>
[Requires(typeof(ModelWindow))]
public sealed class ScrollView3DUtil : Component, IDragged
{
    public enum MoveDirection { None, Left, Right }

    private const float StepTime = 0.25f, SwipeTime = 0.5f;

    private float swiped;

    /// <summary>From one model to the next.</summary>
    public float SingleItemWidth { get; set; } = 1.8f;

    /// <summary>The shortest swipe, in units of the canvas.</summary>
    public float DragMinValue { get; set; } = 40;

    /// <summary>What moves; the models stand on it.</summary>
    [Hidden] public SceneObject transContent { get; private set; } = null!;
    [Hidden] public int CurIndex { get; private set; }
    [Hidden] public int MaxIndex { get; private set; }
    [Hidden] public bool canMove { get; private set; } = true;

    /// <summary>Told which one is in front, once it stands there.</summary>
    public event Action<int>? OnPageChange;

    protected override void OnCreated() => transContent = new SceneObject("Row", Require<ModelWindow>().Stage);

    /// <param name="max">How many there are.</param>
    public void SetMaxIndex(int max) => MaxIndex = max - 1;

    /// <summary>At once.</summary>
    public void SetIndex(int index)
    {
        if (index < 0 || index > MaxIndex)
            return;
        Tween.CancelAll(transContent);
        transContent.LocalPosition = transContent.LocalPosition with { X = -SingleItemWidth * index };
        Arrive(index);
    }

    /// <summary>One model for each weapon, in this order; a weapon without a model leaves its place empty.</summary>
    public List<SceneObject?> ShowWeapons(IReadOnlyList<int> weapons)
    {
        foreach (SceneObject old in transContent.Children.ToArray())
            old.DestroyNow();
        List<SceneObject?> models = [];
        for (int i = 0; i < weapons.Count; i++)
        {
            SceneObject? model = ModelWindow.MakeWeapon(weapons[i], transContent);
            models.Add(model);
            if (model is null)
                continue;
            model.LocalPosition = new Vector3(SingleItemWidth * i, 0, 0);
            model.Add<TouchHelp>().canRotate = false;
        }
        SetMaxIndex(weapons.Count);
        return models;
    }

    public void MoveLeft() => Step(-1);
    public void MoveRight() => Step(1);

    private void Step(int way)
    {
        if (!canMove || CurIndex + way < 0 || CurIndex + way > MaxIndex)
            return;
        SoundManager.Instance.Play("SE_CHANGEWEAPON");
        OnClickToJump(CurIndex + way);
    }

    /// <summary>One step towards it.</summary>
    public void OnClickToJump(int index) => Glide(Math.Sign(index - CurIndex), StepTime);

    public void MoveToNext(MoveDirection direction) => Glide(direction switch { MoveDirection.Left => 1, MoveDirection.Right => -1, _ => 0 }, SwipeTime);

    private void Glide(int way, float seconds)
    {
        int next = CurIndex + way;
        if (way == 0 || !canMove || next < 0 || next > MaxIndex)
            return;
        (canMove, CurIndex) = (false, next);
        Tween.MoveLocal(transContent, transContent.LocalPosition with { X = -SingleItemWidth * next }, seconds).With(Ease.OutCubic).Done(() => Arrive(next));
    }

    private void Arrive(int index)
    {
        (CurIndex, canMove) = (index, true);
        OnPageChange?.Invoke(index);
    }

    void IDragged.OnBeginDrag(in Pointer pointer) => swiped = 0;

    void IDragged.OnDrag(in Pointer pointer) => swiped += pointer.Delta.X;

    void IDragged.OnEndDrag(in Pointer pointer)
    {
        float way = swiped / Object.Rect!.OnCanvas!.Scale;
        if (MathF.Abs(way) > DragMinValue)
            MoveToNext(way < 0 ? MoveDirection.Left : MoveDirection.Right);
    }
}
