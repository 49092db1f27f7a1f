namespace Windage.Battle.Targets.LifeBars;

/// <summary>The life bar of an enemy in the practice mode: goes along over him, and faces the camera.</summary>
public sealed class PracticeHeamalStrans : Component
{
    private SceneObject? hpBarPos;
    private int monsterLife;

    [Child("hpTop")] public MeshItem enemyHp { get; set; } = null!;

    /// <summary>Follows the other slowly, so that the loss is seen.</summary>
    [Child("hpMiddle")] public MeshItem enemyHpBg { get; set; } = null!;
    [Child] public MeshItem hpbottom { get; set; } = null!;

    /// <summary>Hidden until the first hit.</summary>
    public void Init(TargetObject target)
    {
        (hpBarPos, monsterLife) = (target.FindNode("hpRoot"), Math.Max(target.m_life, 1));
        foreach (MeshItem bar in (ReadOnlySpan<MeshItem>)[enemyHp, enemyHpBg, hpbottom])
            bar.Init();
        Object.Active = false;
    }

    public void OnMonsterAttacked(int life)
    {
        Object.Active = true;
        if (life <= 0)
            return;
        float left = (float)life / monsterLife;
        enemyHp.SetBarRate(left);
        enemyHpBg.StartLerping(left);
    }

    public void OnMonsterDie()
    {
        enemyHp.SetBarRate(0);
        enemyHpBg.SetBarRate(0);
        Object.Active = false;
    }

    protected override void LateTick()
    {
        if (hpBarPos && Camera.Main is { } eye)
            Object.SetPose(hpBarPos.Position, eye.Object.Rotation);
    }
}
