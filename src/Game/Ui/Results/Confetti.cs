/*
 * Moves 44 pieces of paper that are made once and then reused. Enabling only sets the age below
 * zero; the next tick sees that, throws the pieces and starts to move them. From then on a tick
 * slows each piece, lets it fall and turns it. One that has dropped out at the bottom is put back
 * above the top, so the rain has no end of its own.
 */
namespace Windage.Ui.Results;

/// <summary>Paper that is thrown up from below, flutters, and comes down again and again.</summary>
public sealed class Confetti : Component
{
    private const int Count = 44;
    private const float Gravity = 620, Drag = 0.9f, Margin = 40;

    private static readonly Color[] Colours = [new(1, 0.77f, 0.16f), new(0.94f, 0.33f, 0.17f), new(0.61f, 0.88f, 0.29f), new(0.44f, 0.84f, 1), new(1, 0.95f, 0.84f)];

    private readonly Piece[] pieces = new Piece[Count];
    /// <summary>
    /// Unscaled seconds since the throw; below zero it asks the next tick for a new one.
    /// </summary>
    private float age;

    private struct Piece
    {
        public UiRect Rect;
        public Vector2 Place, Speed;
        public float Turn, Flutter;
    }

    protected override void OnCreated()
    {
        Sprite? paper = Resources.Load<Sprite>("white");
        for (int i = 0; i < Count; i++)
        {
            SceneObject piece = new("Paper", Object);
            pieces[i].Rect = piece.Add<UiRect>();
            pieces[i].Rect.SizeDelta = new Vector2(9 + i % 3 * 3, 15 + i % 4 * 2);
            Image image = piece.Add<Image>();
            (image.Sprite, image.Stretch, image.TakesTouches, image.Tint) = (paper, true, false, Colours[i % Colours.Length]);
        }
    }

    protected override void OnEnabled() => age = -1;

    /// <summary>Two volleys from the lower corners.</summary>
    private void Throw()
    {
        Dice dice = World.Current.Dice;
        Vector2 half = Object.Rect!.Size / 2;
        age = 0;
        for (int i = 0; i < Count; i++)
        {
            // Even pieces start at the left edge and fly right, odd ones the other way, a quarter
            // of the height above the bottom.
            float side = i % 2 == 0 ? -1 : 1;
            pieces[i].Place = new Vector2(side * half.X, -half.Y * 0.5f);
            pieces[i].Speed = new Vector2(-side * dice.Range(60f, 620f), dice.Range(760f, 1350f));
            (pieces[i].Turn, pieces[i].Flutter) = (dice.Range(0f, 360f), dice.Range(4f, 9f));
        }
    }

    protected override void Tick()
    {
        // Only now is the size of the screen known here.
        if (age < 0)
            Throw();
        float time = Time.UnscaledDelta;
        age += time;
        Vector2 half = Object.Rect!.Size / 2;
        for (int i = 0; i < Count; i++)
        {
            ref Piece piece = ref pieces[i];
            piece.Speed.X *= 1 - Drag * time;
            // Paper soon falls no faster.
            piece.Speed.Y = Math.Max(piece.Speed.Y - Gravity * time, -90 - i % 5 * 16);
            piece.Place += piece.Speed * time;
            // Only the place is new: the piece keeps its speed and comes in already falling.
            if (piece.Place.Y < -half.Y - Margin)
                piece.Place = new Vector2(World.Current.Dice.Range(-half.X, half.X), half.Y + Margin);
            piece.Rect.Anchored = piece.Place;
            piece.Rect.Object.LocalRotation = Angles.FromEuler(0, 0, piece.Turn + age * 60);
            // The cosine runs from 1 to -1, so the paper narrows, flips and widens again; adding i
            // keeps the pieces out of step.
            piece.Rect.Object.LocalScale = new Vector3(1, MathF.Cos(age * piece.Flutter + i), 1);
        }
    }
}
