/*
 * Shows a companion and switches its pieces on and off in turn. OnStart makes table rows for the
 * companion and its pieces where there are none, because GameMateCtrl is set up from an ID. Gather
 * then broadcasts an event for one piece a second, first as complete and in the next round as not.
 */
using System.Collections;
using Windage.Engine.Rendering.Fields;
using Windage.Modes.Mates;

namespace Windage.DevTools.Scenes;

/// <summary>A companion whose pieces come together one by one.</summary>
[TestSceneFamily("Companion", Settles = 3)]
public sealed class CompanionScenes : Component, ITestSceneFamily
{
    private const string Folder = "Prefabs/GameMate/";
    private const int FirstPiece = 9000;

    /// <summary>
    /// The folder is cut off by its length, so that the rest can be put behind Folder again to load
    /// the template.
    /// </summary>
    public static IEnumerable<string> Names => Resources.Content.NamesIn("templates", ".xml")
        .Where(static n => n.StartsWith(Folder, StringComparison.OrdinalIgnoreCase)).Select(static n => n[Folder.Length..]);

    [Hidden] public string Chosen { get; set; } = "";

    protected override void OnStart()
    {
        TableData tables = DataManager.Instance.csvData;
        Field field = new SceneObject("Field", Object).Add(new Field { Place = "Valley" });
        SceneObject mate = Resources.Load<Template>(Folder + Chosen)!.Instantiate(Object);
        mate.Position = field.At(0, 70);
        mate.Euler = new Vector3(0, 20, 0);
        // Each companion has a block of 100 numbers by its place in Names: the third gets 9200,
        // and its pieces count up from there. The companion's own ID equals that of its first
        // piece, which is no clash as they are in different tables.
        int id = FirstPiece + 100 * Names.ToList().IndexOf(Chosen);
        int[] pieces = [.. Enumerable.Range(id, mate["Model"].Children.Count(static c => c.Get<ModelRenderer>()))];
        // The tables outlast this scene, and adding a key a second time would throw, so a row is
        // added just when it is missing.
        foreach (int piece in pieces)
            if (tables.GetMateEquipmentByID(piece) is null)
                tables.MateEquipment.Add(piece, new MateEquipmentDefine { ID = piece, maxFragmentCount = 10 });
        if (tables.GetGameMateByID(id) is null)
            tables.GameMate.Add(id, new GameMateDefine { ID = id, name = Chosen, equipments = pieces });
        // Has to follow the rows above, which belong to the ID it is given.
        mate.Require<GameMateCtrl>().OnInit(id);
        SceneObject eye = new("Eye", Object) { Tag = "MainCamera" };
        eye.Add<Camera>().FieldOfView = 22;
        eye.Position = mate.Position + new Vector3(6, 7, 32);
        eye.LookAt(mate.Position + new Vector3(0, 4.8f, 0));
        StartRoutine(Gather(pieces));
    }

    private static IEnumerator Gather(int[] pieces)
    {
        // The flag turns after a full round of pieces. Without pieces the loop ends at once; it
        // would otherwise spin forever without reaching a wait.
        for (bool complete = true; pieces.Length > 0; complete = !complete)
            foreach (int piece in pieces)
            {
                yield return Wait.Seconds(1);
                EventBus.Broadcast("SET_MATE_EQUIPMENT", piece, complete);
            }
    }
}
