namespace Windage.Battle.Shooter;

/// <summary>Lets the creatures of a battle go on after a shot, unless somebody else holds them: then he lets them go.</summary>
internal static class BattlePause
{
    private sealed class Holder
    {
        public bool IsHeld;

        public Holder()
        {
            EventBus.AddListener("Pause", () => IsHeld = true, permanent: true);
            EventBus.AddListener("Play", () => IsHeld = false, permanent: true);
        }
    }

    /// <summary>By somebody who said so: a shot holds them without a word.</summary>
    public static bool IsHeld => World.Current.Shared<Holder>().IsHeld;

    /// <summary>From now on pauses are noticed.</summary>
    public static void Watch() => World.Current.Shared<Holder>().IsHeld = false;

    public static void Play()
    {
        if (IsHeld)
            return;
        if (Time.Scale > 0)
            EventBus.Broadcast("Play");
        else
            Game.WaitCallUntil(static () => Time.Scale > 0, Play);
    }
}
