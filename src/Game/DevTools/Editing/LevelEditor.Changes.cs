/*
 * Carries out the edits of a level. An edit opens a step with Edited.Begin, changes table rows
 * through Edited or LevelRows, and then brings the stage in line. Putting in and removing touch
 * the stage directly; the others end in Rebuild, which makes the stage anew and finds the chosen
 * target again by its ID. Restore does the same after an undo or redo.
 */
namespace Windage.DevTools.Editing;

// What is done to targets, to the player's place and to the ways out, each as one step that can be taken back.
public sealed partial class LevelEditor
{
    private void Choose(TargetObject? target)
    {
        chosen = target;
        isChanged = Edited.IsChanged;
        ShowChosen();
    }

    /// <summary>
    /// Doesn't rebuild, as that would end the placing: the same model can be put in again with the
    /// next click. The row is set inside the callback, so it must have run before stage.Add.
    /// </summary>
    private void PutIn(TargetObject ghost)
    {
        Edited.Begin();
        TargetDataDefine row = null!;
        LevelGoals.Follow(Edited, Level.ID, () => row = LevelRows.AddTarget(Edited, Level, hand.Placing!, made => stage.Keep(ghost, made)));
        Choose(stage.Add(row));
        Said.Text = "";
    }

    private void Remove(TargetObject target)
    {
        Edited.Begin();
        LevelGoals.Follow(Edited, Level.ID, () => LevelRows.RemoveTarget(Edited, Level, target.m_targetData));
        stage.Remove(target);
        Choose(null);
    }

    private void Turn(TargetObject target, float degrees)
    {
        // Snaps to whole steps: from 37 degrees, 37 + 15 = 52 is nearest to 3 steps, so 45.
        target.m_objShape.Rotation = Angles.FromEuler(0, MathF.Round((target.m_objShape.Euler.Y + degrees) / TurnStep) * TurnStep, 0);
        KeepPlace(target, default);
    }

    private void KeepPlace(TargetObject target, Vector3 moved)
    {
        Edited.Begin();
        LevelRows.MoveWay(Edited, Level, target.m_targetData, moved);
        TargetDataDefine row = Edited.Change(Tables.TargetData, target.m_targetData, copy => stage.Keep(target, copy));
        Rebuild(row.ID);
    }

    private void Change<T>(Table<T> table, T row, Action<T> change) where T : class, new()
    {
        Edited.Begin();
        Edited.Change(table, row, change);
        Rebuild(chosen?.m_targetData.ID ?? 0);
    }

    /// <summary>The player's eye is where the camera is, and looks the same way over level ground. Targets that are set by their range from him come along.</summary>
    private void StandHere()
    {
        // The offset is taken with the rounded turn that is stored, so ShooterEye, which adds it
        // again, comes back here to within the rounding.
        float turn = MathF.Round(Angles.Signed(eye.Object.Euler.Y));
        Vector3 feet = eye.Object.Position - EyeFromFeet(turn);
        Change(Tables.Level, Level, level => (level.posX, level.posY, level.posZ, level.rotY) = (MathF.Round(feet.X, 1), MathF.Round(feet.Y, 1), MathF.Round(feet.Z, 1), turn));
        Said.Text = "The player stands here.";
    }

    /// <summary>Frightened animals run there, or no longer.</summary>
    private void ToggleWayOut(Vector3 place)
    {
        // Points within 8 units go, and only if there were none is one added. With points at 0 and
        // 20, a press at 5 removes the first; one at 10 adds a third.
        string[] others = [.. Level.escapePointList.Where(point => Vector3.Distance(Utils.ToVector3(point), place) > WayOutWidth)];
        Change(Tables.Level, Level, level => level.escapePointList = others.Length < level.escapePointList.Length ? others : [.. others, TargetStage.Text(place)]);
    }

    private void Restore(bool done)
    {
        // An undo can take back the level itself; then the one before it is opened, with its own
        // field.
        if (!done)
            Said.Text = "Nothing more to take back.";
        else if (Desk.GoBackIfGone())
            goTo = Desk.Level;
        else
            Rebuild(chosen?.m_targetData.ID ?? 0);
    }

    private void Rebuild(int choose)
    {
        hand.Place(null);
        stage.Clear();
        hand.Stage = stage = new TargetStage(Tables, Level, lives: Time.Scale > 0);
        MakeGround();
        Choose(stage.Targets.Find(target => target.m_targetData.ID == choose));
    }
}
