namespace Windage.Battle.Field;

/// <summary>Where the player looks as a level begins: at as much of what he is to shoot as a narrow picture holds, but nothing of it in his sights yet.</summary>
internal static class FirstLook
{
    /// <summary>Degrees to each side within which a thing is well in the picture, and to which he turns at most.</summary>
    private const int Half = 12, MostTurn = 40;

    /// <summary>How far he looks down at most, by the metre ahead: there is more to see than the ground below.</summary>
    private const float Steepest = 0.2f;

    /// <summary>So much higher by the metre where animals walk: none of them runs into the sights by itself.</summary>
    private const float OverBacks = 0.05f;

    /// <summary>What counts less than a thing in plain sight: one behind a tree or a wall, a degree away from the middle, a degree away from straight ahead.</summary>
    private const float Hidden = 0.3f, OffMiddle = 0.01f, OffAhead = 0.003f;

    /// <summary>What it costs to have one in the sights, and units to where that is a question of degrees alone.</summary>
    private const float InSights = 3, Nearby = 130;

    /// <summary>A place in the world to look at; none while nothing of the first round is to be seen yet.</summary>
    /// <param name="aside">Degrees between the sights and a thing nearby; farther away less will do.</param>
    public static Vector3? From(SceneObject eye, float aside)
    {
        // Also what hangs, rolls or hides on another one; not what is thrown into the air later.
        List<TargetObject> round = TargetManager.Instance?.GetRoundRealTargets(0) ?? [];
        List<(Vector3 Way, float Worth)> seen = [.. round.Where(static t => t.targetCtrl is { autoDestoryOnAnimEnd: false }).Select(t => (t.Middle, t))
            .Select(each => (each.Item1 - eye.Position, CameraPlace.Sees(eye.Position, each.Item1) ? 1 : Hidden))];
        if (seen.Count == 0)
            return null;
        int ahead = (int)MathF.Round(Angles.Heading(eye.Forward)), best = ahead;
        float most = float.MinValue;
        for (int heading = ahead - MostTurn; heading <= ahead + MostTurn; heading++)
        {
            float worth = -OffAhead * Math.Abs(heading - ahead);
            foreach ((Vector3 way, float each) in seen)
            {
                float off = MathF.Abs(Angles.Between(heading, Angles.Heading(way)));
                worth += off > Half ? 0 : off < aside * Math.Min(Nearby / way.Length(), 1) ? each - InSights : each * (1 - OffMiddle * off);
            }
            if (worth > most)
                (best, most) = (heading, worth);
        }
        float lowest = float.MaxValue;
        foreach ((Vector3 way, _) in seen)
            if (MathF.Abs(Angles.Between(best, Angles.Heading(way))) <= Half)
                lowest = MathF.Min(lowest, way.Y / new Vector2(way.X, way.Z).Length());
        if (round.Exists(static target => target.normalBehavior))
            lowest += OverBacks;
        Vector3 look = Vector3.Transform(Vector3.UnitZ, Angles.FromEuler(0, best, 0)) + new Vector3(0, Math.Clamp(lowest, -Steepest, 0), 0);
        return eye.Position + look * Far;
    }

    /// <summary>Units: it is the way there that counts.</summary>
    private const float Far = 150;
}
