namespace Windage.Ui.Hud.Pieces;

/// <summary>The damage of a hit: thrown up from its target in a bow, or standing large over it when the hit was critical.</summary>
public sealed class FloatDamageText : Component
{
    private const string Crit = "DamageTextShowAni";
    private const float Flight = 0.8f, Height = 5, Shrunk = 0.1f;
    private const int Miss = 25, Hit = 25, WeakPoint = 30, Aside = 5;

    /// <summary>Units from the player: nearer targets have small texts, those farther off large ones.</summary>
    private const float Near = 30, Far = 70, Nearest = 20;

    private static readonly Color redCol = new(0.95f, 0.13f, 0.25f), whiteCol = new(0.95f, 0.95f, 0.95f), grayCol = new(0.47f, 0.47f, 0.47f);

    private Tween? floatTweenHandle;
    private float size;

    [Child] public SceneObject Body { get; set; } = null!;
    [Child("Body/damageText")] public Label damageText { get; set; } = null!;
    [Child("Body/critImg")] public Image critImg { get; set; } = null!;
    public ClipPlayer mAni { get; set; } = null!;

    /// <summary>Its size as a thing of the world.</summary>
    public static float SizeAt(float distance) => distance >= Far ? 1.2f : distance >= Near ? Math.Clamp(distance / Far, 0.4f, 0.8f) : 0.3f;

    /// <param name="distance">From the player.</param>
    /// <param name="done">It can be used again.</param>
    public void Init(ShootResult sr, ShootData data, Vector3 place, float distance, Action done)
    {
        // Seen from nearby it is larger; far ones can still be read.
        size = SizeAt(distance) * Far / Math.Clamp(distance, Nearest, Far);
        bool isWeakPoint = sr.hitScore == 1;
        (damageText.Text, damageText.FontSize, damageText.Tint) = data.isDodge ? (Texts.Say("miss"), Miss, grayCol)
            : ($"{data.hitDamage}", isWeakPoint ? WeakPoint : Hit, isWeakPoint ? redCol : whiteCol);
        critImg.Tint = damageText.Tint;
        critImg.Object.Active = data is { isCrit: true, isDodge: false };
        PlayFloatAni(critImg.Object.Active, place - Vector3.UnitY, done);
    }

    private void PlayFloatAni(bool isCrit, Vector3 start, Action done)
    {
        Object.LocalScale = new Vector3(size);
        // The last critical hit has left it faded.
        mAni.Sample(Crit, 0);
        Body.LocalScale = Vector3.One;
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
            Object.LocalScale = new Vector3(size * float.Lerp(1, Shrunk, t));
        }, Object).Done(done);
    }

    private void Put(Vector3 point) => Object.LocalPosition = BattleDataSource.Instance.PlaceOnPanels(point);
}
