/*
 * Builds the geese as children at the start and from then on moves only the parent, so that the
 * formation holds. Count therefore has to be set before OnStart. The call comes from one source on
 * the parent, at random intervals.
 */
using Windage.Engine.Audio;

namespace Windage.Ui.Menus.Start;

/// <summary>Geese in a V that cross the sky, call, and come again.</summary>
public sealed class Skein : Component
{
    private const float Speed = 55, HalfWay = 420;

    private readonly Dice dice = new(1);
    private float nextCall;

    public int Count { get; set; } = 7;

    protected override void OnStart()
    {
        AudioSource call = Object.Add<AudioSource>();
        (call.Spatial, call.NearDistance, call.FarDistance) = (true, 90, 700);
        call.Clip = Resources.Load<AudioClip>("goose_honk");
        for (int i = 0; i < Count; i++)
        {
            // Goose 0 leads in row 0. Then the rows fill in pairs, odd numbers at negative X: 1
            // and 2 stand at -7 and 7, 3 and 4 at -14 and 14.
            int side = i % 2 == 0 ? 1 : -1, row = (i + 1) / 2;
            SceneObject goose = Resources.Load<Template>("Prefabs/Targets/Animal/goose")!.Instantiate(Object);
            goose.LocalPosition = new Vector3(side * row * 7, row * 0.6f, -row * 8.5f);
            Animator animator = goose.GetInChildren<Animator>()!;
            // Wings that beat together would look like one bird seven times.
            animator.Speed = 0.92f + 0.03f * (i * 3 % 7);
            animator.SetTrigger("Fly");
        }
    }

    protected override void Tick()
    {
        Vector3 at = Object.Position + Object.Forward * Speed * Time.Delta;
        // Only X is checked, so the object has to face towards positive X to come round again.
        if (at.X > HalfWay)
            at.X = -HalfWay;
        Object.Position = at;
        if (Time.Now < nextCall)
            return;
        nextCall = Time.Now + dice.Range(3f, 7f);
        Require<AudioSource>().Play();
    }
}
