using Windage.Engine.Navigation;

namespace Windage.Battle.Creatures;

/// <summary>The guide in person, who stands before a new player and shows what the bubble says.</summary>
public sealed class GuideModelCtrl : Component
{
    private static readonly string[] Steps = ["Guide_1", "Guide_2", "Guide_3"];

    [Child("Model")] public Animator mAni { get; set; } = null!;

    /// <summary>His place is written in his template; only the land knows how high it is.</summary>
    protected override void OnStart()
    {
        if (Ground.Current is { } ground)
            Object.Position = ground.At(Object.Position.X, Object.Position.Z);
    }

    /// <summary>1 to 3; there are no other steps.</summary>
    public void SetModelState(int order)
    {
        if (order >= 1 && order <= Steps.Length)
            mAni.SetTrigger(Steps[order - 1]);
    }
}
