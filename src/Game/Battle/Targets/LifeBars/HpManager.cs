namespace Windage.Battle.Targets.LifeBars;

/// <summary>The life bar over an animal: seen from its first hit on, gone with its life.</summary>
public sealed class HpManager : Component
{
    /// <summary>At this share of life it changes its colour.</summary>
    private const float Low = 0.4f;

    /// <summary>Over an animal that comes nearer, or that a camera watches from nearby, it grows no more: it would lie across the whole view.</summary>
    private const float Near = 50;

    private Vector3 lookPoint, size;
    private int originalLife;
    private bool isAttacked, isDie;

    [Child] public MeshItem hpTop { get; set; } = null!;

    /// <summary>Follows the top one slowly, so that the loss is seen.</summary>
    [Child] public MeshItem hpMiddle { get; set; } = null!;
    [Child] public MeshItem hpbottom { get; set; } = null!;

    /// <summary>The share that is there of an animal which dissolves before a camera: its bar goes with it.</summary>
    [Hidden] public float Shown { get; set; } = 1;
    public Color fullBloodColor { get; set; } = Color.White;
    public Color residualBloodColor { get; set; } = Color.White;

    /// <param name="lookPoint">Whom it faces: the player.</param>
    public void Init(TargetObject target, Vector3 lookPoint)
    {
        (originalLife, this.lookPoint) = (Math.Max(target.m_life, 1), lookPoint);
        hpTop.Init();
        hpMiddle.Init();
        hpbottom.Init();
        SetHpColor(1);
        Object.SetParent(target.normalBehavior ? target.normalBehavior.hpRoot : target.EnemyCtrl?.hpBarPos, keepWorld: false);
        size = Object.LocalScale;
        Object.Active = false;
    }

    public void OnAttacked(int life)
    {
        if (!isAttacked)
            isAttacked = Object.Active = true;
        if (life < 1)
            Object.Active = false;
        if (life < 1 || isDie)
            return;
        float ratio = life / (float)originalLife;
        hpTop.SetBarRate(ratio);
        hpMiddle.StartLerping(ratio);
        SetHpColor(ratio);
    }

    public void OnDie()
    {
        isDie = true;
        Object.Active = false;
    }

    public void SetHpColor(float curRatio)
    {
        Color color = curRatio > Low ? fullBloodColor : residualBloodColor;
        hpTop.SetColor(color);
        hpMiddle.SetColor(color.WithAlpha(0.59f));
    }

    /// <summary>Goes with another part of the animal, as large as it was.</summary>
    public void SwitchAttackHp(SceneObject parent)
    {
        Object.LocalScale = size;
        Vector3 seen = Object.LossyScale;
        Object.SetParent(parent, keepWorld: false);
        Object.LocalPosition = Vector3.Zero;
        Object.LossyScale = seen;
        size = Object.LocalScale;
    }

    protected override void LateTick()
    {
        Object.LookAt(lookPoint);
        Object.Rotate(new Vector3(0, 180, 0));
        if (!isAttacked)
            return;
        Vector3 eye = BattleDataSource.Instance.seenThrough is { } camera ? camera.Object.Position : lookPoint;
        float share = Math.Min(Math.Min(Vector3.Distance(Object.Position, lookPoint), Vector3.Distance(Object.Position, eye)) / Near, 1);
        Object.LocalScale = size * share;
        hpTop.SetHeight(share * Shown);
        hpMiddle.SetHeight(share * Shown);
        hpbottom.SetHeight(share * Shown);
    }
}
