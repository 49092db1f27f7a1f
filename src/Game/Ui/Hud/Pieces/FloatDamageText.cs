using System.Numerics;
using Windage.Engine.Animation;
using Windage.Engine.Ui;

namespace Windage.Ui.Hud.Pieces;

/// <summary>The damage of a hit: thrown up from its target in a bow, or standing large over it when the hit was critical.</summary>
public sealed class FloatDamageText : Component
{
    private const string Crit = "DamageTextShowAni";
    private const float Flight = 0.8f, Height = 5, Shrunk = 0.1f;
    private const int Miss = 25, Hit = 25, WeakPoint = 30, Aside = 5;

    private static readonly Color redCol = new(0.95f, 0.13f, 0.25f), whiteCol = new(0.95f, 0.95f, 0.95f), grayCol = new(0.47f, 0.47f, 0.47f);

    private Tween? floatTweenHandle;

    [Child] public Label damageText { get; set; } = null!;
    [Child] public Image critImg { get; set; } = null!;
    public ClipPlayer mAni { get; set; } = null!;

    /// <param name="done">It can be used again.</param>
    public void Init(ShootResult sr, ShootData data, Vector3 place, Action done)
    {
        bool isWeakPoint = sr.hitScore == 1;
        (damageText.Text, damageText.FontSize, damageText.Tint) = data.isDodge ? ("miss", Miss, grayCol)
            : ($"{data.hitDamage}", isWeakPoint ? WeakPoint : Hit, isWeakPoint ? redCol : whiteCol);
        critImg.Tint = damageText.Tint;
        critImg.Object.Active = data is { isCrit: true, isDodge: false };
        PlayFloatAni(critImg.Object.Active, place - Vector3.UnitY, done);
    }

    private void PlayFloatAni(bool isCrit, Vector3 start, Action done)
    {
        Object.LocalScale = Vector3.One;
        Put(start);
        floatTweenHandle?.Cancel();
        if (isCrit)
        {
            mAni.Play(Crit);
            floatTweenHandle = Tween.Value(0, 1, mAni.Length(Crit), _ => Put(start), Object).Done(done);
            return;
        }
        int side = World.Current.Dice.Range(-Aside, Aside);
        floatTweenHandle = Tween.Value(0, 1, Flight, t =>
        {
            Put(start + new Vector3(side * t, 4 * t * (1 - t) * Height, Height * t));
            Object.LocalScale = new Vector3(float.Lerp(1, Shrunk, t));
        }, Object).Done(done);
    }

    private void Put(Vector3 point) => Object.LocalPosition = BattleDataSource.Instance.PlaceOnPanels(point);
}
