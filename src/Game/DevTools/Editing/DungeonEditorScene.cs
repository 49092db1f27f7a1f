/*
 * Starts the studio on its own object, then makes the dungeon map's editor.
 */
namespace Windage.DevTools.Editing;

/// <summary>Opens the dungeon's editor.</summary>
[TestScene("Editor/Dungeon")]
public sealed class DungeonEditorScene : Component
{
    protected override void OnStart()
    {
        Studio.Start(Object);
        Studio.Make("DevTools/DungonTest");
    }
}
