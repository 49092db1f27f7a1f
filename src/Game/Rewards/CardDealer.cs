using Windage.Engine.Input;

namespace Windage.Rewards;

/// <summary>Deals cards of what was won onto its rectangle, one after another, as large as they can be. A touch hurries it.</summary>
public sealed class CardDealer : Component
{
    private const string Template = "UnPack/RewardBoxItem";
    private const float Gap = 16, FlyTime = 0.3f, Largest = 1.15f;

    /// <summary>When they leave, so many stand for all.</summary>
    private const int Standing = 3;
    private const float Fade = 0.4f, Tilt = 30, LeaveTime = 0.5f, Whirl = -720, Shrunk = 0.2f, Dip = 90;

    private readonly List<(CardItem Card, Vector2 Place, CardItem? Onto, int Sum)> cards = [];
    private Action? dealt;
    private int next;
    private float wait, size;

    /// <summary>Where they come from; counted from the middle.</summary>
    public Vector2 From { get; set; } = new(0, -400);

    /// <summary>Where they go when all has been seen.</summary>
    public Vector2 To { get; set; } = new(0, 700);

    /// <summary>Seconds from one to the next.</summary>
    public float Pause { get; set; } = 0.35f;

    /// <summary>Told how many are still to come, at first and after each.</summary>
    public event Action<int>? Left;

    /// <summary>Cards of one thing lie on one another, and the top one tells the sum.</summary>
    public bool Stacks { get; set; }

    /// <param name="won">A card for each.</param>
    /// <param name="done">Called when the last has arrived.</param>
    public void Deal(IReadOnlyList<WonPrizes.Card> won, Action done)
    {
        foreach (var (card, _, _, _) in cards)
            if (card)
                card.Object.Destroy();
        cards.Clear();
        (dealt, next, wait) = (done, 0, 0);
        // Each pile by its first card.
        int[] pileOf = [.. won.Select((card, i) => Stacks ? won.Index().First(other => IsSame(other.Item.Prize, card.Prize)).Index : i)], piles = [.. pileOf.Distinct()], sums = new int[won.Count];
        int columns = piles.Length switch { <= 3 => Math.Max(piles.Length, 1), 4 => 2, <= 6 => 3, _ => 4 }, rows = (piles.Length + columns - 1) / columns;
        for (int i = 0; i < won.Count; i++)
        {
            CardItem card = Resources.Load<Template>(Template)!.Instantiate(Object).Require<CardItem>();
            card.Init(won[i].Prize, won[i].Before);
            card.Object.Active = false;
            Vector2 step = card.Object.Rect!.Size + new Vector2(Gap);
            size = Math.Min(Largest, Math.Min(Object.Rect!.Size.X / (step.X * columns), Object.Rect.Size.Y / (step.Y * rows)));
            int pile = pileOf[i], at = Array.IndexOf(piles, pile), row = at / columns, inRow = Math.Min(piles.Length - row * columns, columns);
            Vector2 place = new Vector2(at % columns - (inRow - 1) / 2f, (rows - 1) / 2f - row) * step * size;
            cards.Add((card, place, pile == i ? null : cards[pile].Card, sums[pile] += won[i].Prize.Count));
        }

        Left?.Invoke(cards.Count);

        static bool IsSame(RewardItemData one, RewardItemData other) => (one.Type, one.Id) == (other.Type, other.Id);
    }

    /// <summary>Shows the rest at once.</summary>
    public void Hurry()
    {
        while (next < cards.Count)
            PlayFlyAnim(hurries: true);
        wait = 0;
    }

    protected override void Tick()
    {
        if (dealt is null)
            return;
        if (Touches.Count > 0 && Touches.All[0].Phase == TouchPhase.Began)
            Hurry();
        if ((wait -= Time.Delta) > 0)
            return;
        if (next < cards.Count)
        {
            PlayFlyAnim(hurries: false);
            wait = next < cards.Count ? Pause : FlyTime + Pause;
            return;
        }
        Action then = dealt;
        dealt = null;
        then();
    }

    private void PlayFlyAnim(bool hurries)
    {
        var (card, place, onto, sum) = cards[next++];
        Left?.Invoke(cards.Count - next);
        SceneObject thing = card.Object;
        (thing.Rect!.Anchored, thing.LocalScale) = (hurries ? place : From, new Vector3(size));
        card.Reveal();
        SoundManager.Instance.Play(GlobalConstans.UI_TURN_OUT);
        Tween.MoveAnchored(thing, place, hurries ? 0 : FlyTime).With(Ease.OutCubic).Done(() =>
        {
            SoundManager.Instance.Play(GlobalConstans.SE_STAR);
            if (onto is null)
            {
                card.PlayAddAnimation();
                return;
            }
            onto.OnAddCount(sum);
            thing.Destroy();
        });
    }

    /// <summary>All that was won once more.</summary>
    public void Double()
    {
        foreach (var (card, _, onto, _) in cards)
            if (onto is null)
                card.OnAdDouble();
    }

    /// <summary>The cards whirl off one after another. Many lie down on one another first, and the top ones leave.</summary>
    public void FlyOff(Action gone)
    {
        List<SceneObject> left = [.. cards.Where(static dealt => dealt.Card).Select(static dealt => dealt.Card.Object)];
        if (left.Count <= Standing)
        {
            Leave(left, 0.1f, gone);
            return;
        }
        Object.GetOrAdd<UiGroup>();
        Tween.Alpha(Object, 0, Fade).Done(() =>
        {
            left[Standing..].ForEach(static card => card.Destroy());
            left.RemoveRange(Standing, left.Count - Standing);
            foreach (SceneObject card in left)
            {
                (card.Rect!.Anchored, card.LocalScale) = (Vector2.Zero, Vector3.One);
                card.Rotate(new Vector3(0, 0, Object.World.Dice.Range(-Tilt, Tilt)));
            }
            // The top one goes first.
            left.Reverse();
            Tween.Alpha(Object, 1, Fade).Done(() => Leave(left, 0.15f, gone));
        });
    }

    private void Leave(List<SceneObject> left, float pause, Action gone)
    {
        for (int i = 0; i < left.Count; i++)
        {
            SceneObject card = left[i];
            bool isLast = i == left.Count - 1;
            Tween.Delay(pause * i, () => Fly(card, isLast ? gone : card.Destroy), card);
        }
        if (left.Count == 0)
            gone();
    }

    private void Fly(SceneObject card, Action arrived)
    {
        SoundManager.Instance.Play(GlobalConstans.SE_OPEN_BOX);
        Vector2 from = card.Rect!.Anchored;
        Tween.Turn(card, new Vector3(0, 0, Whirl * LeaveTime), LeaveTime);
        Tween.Scale(card, card.LocalScale * Shrunk, LeaveTime);
        Tween.Value(0, 1, LeaveTime, t => card.Rect.Anchored = Vector2.Lerp(from, To, t) - new Vector2(0, Dip * MathF.Sin(MathF.PI * t)), card).Done(arrived);
    }
}
