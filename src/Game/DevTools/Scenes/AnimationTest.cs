/*
 * Loops one clip at a time of a weapon held at a shooting range, with buttons to step through the
 * clips and to slow them. OnStart builds the field, the range and the buttons. Tick then starts
 * the range and, two frames later, shows the first clip. From there Show does the work for each
 * button, with mIndex and isSlow as its state.
 */
using System.Globalization;
using Windage.Engine.Rendering.Fields;

namespace Windage.DevTools.Scenes;

/// <summary>The clips of each weapon, one after the other, in the hands that hold it: what moves wrongly in a battle can be watched here alone.</summary>
[TestSceneFamily("Clips", Settles = 1)]
public sealed class AnimationTest : Component, ITestSceneFamily
{
    private ShootingRange range = null!;
    private ClipPlayer anim = null!;
    private Animator machine = null!;
    private Label now = null!;
    private int mIndex = -1, frames;
    private bool isSlow;

    public static IEnumerable<string> Names => Resources.Content.NamesIn("templates/Prefabs/Weapon", ".xml");
    [Hidden] public string Chosen { get; set; } = "";

    protected override void OnStart()
    {
        // Comes before the range, whose root is set at this field's height.
        Field field = new SceneObject("Field", Object).Add(new Field { Place = "Valley" });
        range = new ShootingRange(int.Parse(Chosen, CultureInfo.InvariantCulture)) { Root = { Position = new Vector3(0, field.HeightAt(0, 0), 0) } };
        (anim, machine) = (range.Weapon.Require<ClipPlayer>(), range.Weapon.Require<Animator>());
        now = Studio.Buttons(Object, ("NEXT CLIP", () => Show(1)), ("BEFORE", () => Show(-1)), ("SLOWLY", ChangePace));
    }

    protected override void Tick()
    {
        if (++frames == 2)
            range.Begin();
        if (frames == 4)
            Show(1);
    }

    private void Show(int step)
    {
        // The state machine would otherwise go on choosing clips against the one played here.
        machine.Enabled = false;
        // Adding the count keeps the index from going negative: with 5 clips, BEFORE at 0 gives (0
        // - 1 + 5) % 5 = 4. The initial -1 makes the first Show(1) land on 0.
        mIndex = (mIndex + step + anim.Clips.Count) % anim.Clips.Count;
        string clip = anim.Clips[mIndex];
        anim.Stop();
        anim.SetWrap(clip, Repeat.Loop);
        anim.SetSpeed(clip, isSlow ? 0.25f : 1);
        anim.Play(clip);
        now.Text = string.Create(CultureInfo.InvariantCulture, $"{clip}, {anim.Length(clip):0.##} s");
    }

    private void ChangePace()
    {
        isSlow = !isSlow;
        // A step of 0 starts the same clip again at the new pace.
        Show(0);
    }
}
