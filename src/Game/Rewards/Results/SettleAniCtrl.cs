using Windage.Ui.Widgets;

namespace Windage.Rewards.Results;

/// <summary>The medals of a battle come together, and what they make flies to where it counts; each bullet left over follows.</summary>
public sealed class SettleAniCtrl : Component
{
    private const float BetweenBullets = 0.15f;

    /// <summary>How far the ways bend, as a share of their length.</summary>
    private const float Bend = 0.35f;

    private Action? done;
    private int flying;

    [Child] public UiRect go_Copper { get; set; } = null!;
    [Child] public UiRect go_Sliver { get; set; } = null!;
    [Child] public UiRect go_Gold { get; set; } = null!;
    [Child] public UiRect bullet { get; set; } = null!;

    /// <summary>Where the medals meet, and where all of it ends.</summary>
    [Child] public UiRect Meets { get; set; } = null!;
    [Child] public UiRect Ends { get; set; } = null!;

    /// <summary>Seconds of each flight.</summary>
    public float aniTime { get; set; } = 0.3f;

    protected override void OnCreated()
    {
        foreach (UiRect icon in (ReadOnlySpan<UiRect>)[go_Copper, go_Sliver, go_Gold, bullet])
            icon.Object.Active = false;
    }

    /// <param name="result">Says which medals there are.</param>
    /// <param name="count">Bullets left over.</param>
    /// <param name="over">Called when the last has arrived.</param>
    public void PlayStarAni(PlayerShootParam result, int count, Action over)
    {
        done = over;
        if (result.phase < ShootPhase.Copper)
        {
            BulletAni(count);
            return;
        }
        Meet(go_Copper, isThere: true);
        Meet(go_Sliver, result.phase >= ShootPhase.Silver);
        Meet(go_Gold, result.phase >= ShootPhase.Gold);

        void Meet(UiRect medal, bool isThere)
        {
            medal.Object.Active = isThere;
            if (!isThere)
                return;
            medal.Object.LocalScale = new Vector3(2);
            Tween.Scale(medal.Object, Vector3.One, aniTime);
            Fly(medal, Meets, medal != go_Copper ? null : () =>
            {
                medal.Object.Active = true;
                Fly(medal, Ends, () => BulletAni(count));
            });
        }
    }

    /// <summary>One after another, until none is left.</summary>
    private void BulletAni(int left)
    {
        flying = left;
        if (left <= 0)
        {
            done?.Invoke();
            return;
        }
        for (int i = 0; i < left; i++)
            Tween.Delay(i * BetweenBullets, () =>
            {
                UiRect one = bullet.Object.Instantiate(Object).Rect!;
                one.Object.Active = true;
                Fly(one, Ends, () =>
                {
                    one.Object.Destroy();
                    if (--flying == 0)
                        done?.Invoke();
                });
            }, Object);
    }

    private void Fly(UiRect icon, UiRect to, Action? landed)
    {
        Vector2 from = icon.Anchored, way = to.Anchored - from, aside = new Vector2(-way.Y, way.X) * (way.X < 0 ? -Bend : Bend);
        IconFlight.Send(icon.Object, (from + way / 3 + aside, from + way * 2 / 3 + aside), to.Anchored, aniTime, GlobalConstans.SE_SCORE_SHOW, landed);
    }
}
