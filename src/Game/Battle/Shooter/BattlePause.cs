namespace Windage.Battle.Shooter;

/// <summary>Lets the creatures of a battle go on after a shot, unless somebody else holds them: then he lets them go.</summary>
internal static class BattlePause
{
    private sealed class Holder
    {
        public bool IsHeld;

        public Holder()
        {
            Listen("Pause", () => IsHeld = true);
            Listen("Play", () => IsHeld = false);

            static void Listen(string name, Action handler)
            {
                EventBus.MarkAsPermanent(name);
                EventBus.AddListener(name, handler);
            }
        }
    }

    /// <summary>From now on pauses are noticed.</summary>
    public static void Watch() => World.Current.Shared<Holder>().IsHeld = false;

    public static void Play()
    {
        Holder holder = World.Current.Shared<Holder>();
        if (holder.IsHeld)
            return;
        if (Time.Scale > 0)
            EventBus.Broadcast("Play");
        else
            Game.WaitCallUntil(static () => Time.Scale > 0, Play);
    }
}
