namespace Windage.Modes.Mates;

/// <summary>A companion in the lobby: pieces of equipment that are not complete yet are grey.</summary>
public sealed class GameMateCtrl : Component
{
    public const string Changed = "SET_MATE_EQUIPMENT";

    private readonly List<ModelRenderer> parts = [];
    private GameMateDefine? mate;

    /// <summary>The model has a part for each piece, so that they can be told apart.</summary>
    [Hidden] public bool isConsistent { get; private set; }

    public Material? standard { get; set; }
    public Material? cartoon { get; set; }

    /// <summary>What is worn, in the order of the companion's pieces.</summary>
    [Child("Model")] public SceneObject body { get; set; } = null!;

    protected override void OnCreated() => EventBus.AddListener<int, bool>(Changed, OnPieceChanged, permanent: true);
    protected override void OnDestroyed() => EventBus.RemoveListener<int, bool>(Changed, OnPieceChanged);

    public void OnInit(int id)
    {
        TableData tables = DataManager.Instance.csvData;
        mate = tables.GetGameMateByID(id);
        parts.Clear();
        foreach (SceneObject child in body.Children)
            if (child.Get<ModelRenderer>() is { } part)
                parts.Add(part);
        isConsistent = mate is not null && parts.Count == mate.equipments.Length;
        if (!isConsistent || Player.instance.MateState(id) == Profile.MateState.MateOwn)
            return;
        for (int i = 0; i < parts.Count; i++)
            Dress(i, IsShownComplete(mate!.equipments[i]));
    }

    /// <summary>Fragments that the player hasn't seen arrive don't count yet.</summary>
    public static bool IsShownComplete(int piece) =>
        Player.instance.GetTempEquipmentFragments(piece) == 0 && Player.instance.GetEquipmentFragments(piece) >= (DataManager.Instance.csvData.GetMateEquipmentByID(piece)?.maxFragmentCount ?? int.MaxValue);

    private void OnPieceChanged(int piece, bool complete)
    {
        if (isConsistent && Array.IndexOf(mate!.equipments, piece) is >= 0 and var index)
            Dress(index, complete);
    }

    private void Dress(int index, bool complete) => parts[index].Material = complete ? standard : cartoon;
}
