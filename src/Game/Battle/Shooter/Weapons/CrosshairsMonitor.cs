namespace Windage.Battle.Shooter.Weapons;

/// <summary>The crosshair of machine guns: four arms that a shot throws apart and that settle again, in the colour of what happens.</summary>
public sealed class CrosshairsMonitor : Component
{
    private Color crosshairsColor;
    private float spread, goal, speed;
    private bool isSpreading, IsExpand = true;

    public Color m_DefaultColor { get; set; } = Color.White;
    public Color m_TouchColor { get; set; } = new(0, 1, 0);
    public Color m_AimTargetColor { get; set; } = new(1, 0, 0);

    [Child("Center")] public Image m_CenterCrosshairsImage { get; set; } = null!;

    /// <summary>Left, top, right and bottom, by the way they lie.</summary>
    [Child("Arms")] public SceneObject Arms { get; set; } = null!;

    /// <summary>How far a shot throws the arms, and where they come to rest.</summary>
    public float m_MaxQuadrantSpread { get; set; } = 40;
    public float m_QuadrantOffset { get; set; } = 20;
    public float m_InitQuadrantSpread { get; set; } = 30;

    /// <summary>Seconds that they take to settle.</summary>
    public float QuadrantSpreadDamping { get; set; }

    public void PlayAnimWithMachinegun(Bow_Anim phase)
    {
        switch (phase)
        {
            case Bow_Anim.idle or Bow_Anim.pull:
                crosshairsColor = m_TouchColor;
                break;
            case Bow_Anim.end:
                crosshairsColor = m_DefaultColor;
                break;
            case Bow_Anim.shoot or Bow_Anim.fastShoot:
                crosshairsColor = m_AimTargetColor;
                Fire();
                break;
            case Bow_Anim.stand:
                crosshairsColor = m_DefaultColor;
                SpriteInit();
                break;
        }
    }

    /// <summary>At rest, until the first shot.</summary>
    private void SpriteInit()
    {
        IsExpand = true;
        PositionSprite(m_InitQuadrantSpread);
    }

    public enum CrossHairStateType { Hide, Show }

    [Hidden]
    public CrossHairStateType CrossHairState
    {
        get => Object.Active ? CrossHairStateType.Show : CrossHairStateType.Hide;
        set => Object.Active = value == CrossHairStateType.Show;
    }

    /// <summary>Settles from wherever the arms are; from the start they begin thrown apart, or come apart.</summary>
    public void BeginCrossHairSpread(bool start, bool expand)
    {
        if (!start)
            Spread(spread, 0, IsExpand);
        else if (expand)
            Spread(m_MaxQuadrantSpread, 0, IsExpand);
        else
            Spread(0, m_MaxQuadrantSpread, IsExpand);
    }

    /// <summary>Throws the arms apart, and lets them settle.</summary>
    public void Fire() => Spread(m_MaxQuadrantSpread, 0, isOut: false);

    /// <summary>The arms go out and stay there, unless they are out.</summary>
    public void Expanding()
    {
        if (!IsExpand)
            Spread(0, m_MaxQuadrantSpread, isOut: true);
    }

    /// <summary>And back.</summary>
    public void Narrowed()
    {
        if (IsExpand)
            Fire();
    }

    private void Spread(float from, float to, bool isOut) => (spread, goal, isSpreading, IsExpand) = (from, to, true, isOut);

    protected override void Tick()
    {
        if (!isSpreading)
            return;
        spread = SmoothDamp(spread, goal, ref speed, QuadrantSpreadDamping, Time.Delta);
        PositionSprite(m_QuadrantOffset + spread);
    }

    private void PositionSprite(float away)
    {
        m_CenterCrosshairsImage.Tint = crosshairsColor;
        for (int i = 0; i < Arms.ChildCount; i++)
        {
            if (Arms.Child(i).Get<Image>() is not { Enabled: true } arm)
                continue;
            arm.Tint = crosshairsColor;
            arm.Object.Rect!.Anchored = i switch { 0 => new Vector2(-away, 0), 1 => new Vector2(0, away), 2 => new Vector2(away, 0), _ => new Vector2(0, -away) };
        }
    }

    /// <summary>Moves towards the goal like a spring that never swings over.</summary>
    internal static float SmoothDamp(float from, float goal, ref float speed, float smoothTime, float delta)
    {
        if (smoothTime <= 0)
            return goal;
        float stiffness = 2 / smoothTime, x = stiffness * delta, left = from - goal;
        float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x), push = (speed + stiffness * left) * delta;
        speed = (speed - stiffness * push) * decay;
        return goal + (left + push) * decay;
    }
}
