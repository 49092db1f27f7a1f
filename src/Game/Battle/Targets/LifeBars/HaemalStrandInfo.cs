namespace Windage.Battle.Targets.LifeBars;

/// <summary>A life bar of segments: each hit empties one, and with the last the shield breaks.</summary>
[Requires(typeof(ClipPlayer))]
public sealed class HaemalStrandInfo : Component
{
    /// <summary>The ground of the row, and how much wider each segment makes it.</summary>
    [Child] public MeshItem mContentBG { get; set; } = null!;
    public float spacing { get; set; } = 0.3f;

    /// <summary>The segments are its children.</summary>
    [Child] public SceneObject mTrans { get; set; } = null!;

    /// <summary>Where the shield breaks, and what is seen of it.</summary>
    [Child] public SceneObject shield { get; set; } = null!;
    public Template? goFX { get; set; }

    /// <summary>One segment less than the target has lives: the last hit kills.</summary>
    public void OnInit(int life)
    {
        int count = Math.Max(life - 1, 0);
        if (count > mTrans.ChildCount)
            Log.Warn($"'{Name}' has segments for {mTrans.ChildCount + 1} lives, not for {life}");
        for (int i = 0; i < mTrans.ChildCount; i++)
        {
            SceneObject segment = mTrans.Child(i);
            segment.Active = i < count;
            segment.LocalPosition = new Vector3((i - (count - 1) / 2f) * spacing, 0, 0);
            segment.Require<MeshItem>().Init();
        }
        mContentBG.vertexX += spacing * count / 2;
        mContentBG.Init();
        Object.Active = false;
    }

    /// <summary>A hit left so much life.</summary>
    public void OnBeingHit(int life)
    {
        if (life <= 0 || life > mTrans.ChildCount)
            return;
        Object.Active = true;
        MeshItem segment = mTrans.Child(life - 1).Require<MeshItem>();
        Require<ClipPlayer>().Play();
        Tween.Value(segment.Rate, 0, 0.2f, segment.SetBarRate, Object).After(0.5f).Done(() =>
        {
            if (life == 1)
                BreakShield();
        });
    }

    private void BreakShield()
    {
        if (goFX is null)
            Log.Error($"'{Name}': FX IS NULL");
        else
            Utils.PlayEffect(goFX, shield.Position, 0);
        Tween.Delay(0.5f, () => Object.Active = false, Object);
    }
}
