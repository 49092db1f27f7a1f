using Windage.Engine.Navigation;

namespace Windage.Battle.Field;

/// <summary>A lamp that burns through some waves of a battle, flickers when it comes or goes, and mostly lights up once more when the last enemy is down.</summary>
public sealed class WaveLamp : Component
{
    private const float FlickerTime = 0.9f;

    private float sinceChange = FlickerTime, wait;
    private bool burns;

    /// <summary>The first and the last wave in which it burns, from 1.</summary>
    public int From { get; set; } = 1;
    public int To { get; set; } = int.MaxValue;

    /// <summary>Whether it lights up once more at the end.</summary>
    public bool Returns { get; set; } = true;

    /// <summary>Seconds that it lags behind, so that several go one after another.</summary>
    public float Lag { get; set; }

    /// <summary>Heard when it goes out.</summary>
    public string Sound { get; set; } = "";

    [Child] public SceneObject Light { get; set; } = null!;

    protected override void OnStart()
    {
        if (Ground.Current is { } ground)
            Object.Position = ground.At(Object.Position.X, Object.Position.Z);
        Light.Active = burns = From <= 1;
    }

    protected override void Tick()
    {
        if (ShouldBurn() == burns)
            wait = 0;
        else if ((wait += Time.Delta) > Lag)
        {
            (burns, wait, sinceChange) = (!burns, 0, 0);
            if (!burns && Sound.Length > 0)
                SoundManager.Instance.Play(Sound);
        }
        if (sinceChange >= FlickerTime)
            return;
        sinceChange += Time.Delta;
        // Longer and longer in the state that it ends in.
        bool settled = sinceChange >= FlickerTime || MathF.Sin(sinceChange * sinceChange * 40) > 0.5f - 1.6f * sinceChange / FlickerTime;
        Light.Active = settled == burns;
    }

    private bool ShouldBurn() => TargetManager.Instance is not { mediator: { CurPlayer.curRound: var round } battle } targets
        ? From <= 1
        : round + 1 >= From && round < To || Returns && round >= battle.MaxRound && targets.checkRoundTarget(round);
}
