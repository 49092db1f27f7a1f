using Windage.Engine.Input;

namespace Windage.DevTools.Tools;

/// <summary>The key Z while developing: every time bomb of the battle goes off, also one that is held.</summary>
public sealed class BombKey : Component
{
    public static void Watch()
    {
        SceneObject key = new("Bomb key");
        key.SurviveLoads();
        key.Add<BombKey>();
    }

    protected override void Tick()
    {
        // With Control it takes back a step in the editors.
        if (!Keys.WasPressed(Key.Z) || Keys.IsDown(Key.Control))
            return;
        foreach (TargetObject target in TargetManager.Instance?.targets ?? [])
            if (target.aniPlayer is TimeBombTarget bomb && bomb)
                bomb.GoOff();
    }
}
