namespace Windage.Modes.Dungeon;

/// <summary>Tells wherever it stands how long the dungeon's map still lasts. The first map begins with it.</summary>
[Requires(typeof(Label))]
public sealed class DungonOpenTimeController : Component
{
    private int shownLeft = -1;

    protected override void OnStart()
    {
        if (Player.instance.GetDungonRefreshTime() == 0)
            DungonManager.Instance.BuildDungon(refresh: true);
    }

    protected override void Tick()
    {
        int left = DungonManager.SecondsLeft;
        if (left == shownLeft)
            return;
        // A map that ended while nobody looked begins anew when the player opens it: he may have won something on the old one.
        if (left == 0 && shownLeft > 0)
        {
            DungonManager.Instance.BuildDungon(refresh: true);
            left = DungonManager.SecondsLeft;
        }
        shownLeft = left;
        Require<Label>().Text = Utils.ParseTimeSeconds(left, hasSecond: true);
    }
}
