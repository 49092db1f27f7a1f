/*
 * Checks how template text becomes a tree of scene objects, how an edited text is carried over to
 * a tree that already lives, and how mistakes are reported. Read puts the text into a temporary
 * file and parses it; the tests then call Instantiate or Patch and look at the component Lamp,
 * whose members are filled from attributes and child nodes. xUnit builds a new instance for each
 * test, so the world and the file are not shared between tests, and Dispose removes both.
 */
using Windage.Engine.Assets;
using Windage.Engine.Scene;

namespace Windage.Engine.Tests;

public sealed class TemplateTests : IDisposable
{
    private readonly World world = new(seed: 1) { ThrowFaults = true };
    private readonly string file = Path.GetTempFileName();

    public void Dispose()
    {
        world.Dispose();
        File.Delete(file);
    }

    public sealed class Lamp : Component
    {
        public float Power { get; set; }
        public int[] Steps = [];
        [Child] public SceneObject Glass { get; set; } = null!;
        public SceneObject? Target { get; set; }
        public SceneObject[] Wires = [];
    }

    private Template Read(string text)
    {
        File.WriteAllText(file, text);
        return TemplateReader.Read("test", file);
    }

    [Fact]
    public void ATemplateBecomesATreeWithItsFieldsFilled()
    {
        // The part declares red as its default, and blue at the place of use wins, reaching the
        // tag through $colour. Foot is named as a target before it is declared, so references must
        // be resolved once the tree stands.
        Template template = Read("""
            <node n="Root">
              <part name="Shade" colour="red"><node tag="$colour"><slot/></node></part>
              <node n="Lamp" class="Lamp" power="2.5" steps="1,2,3" target="Foot" wires="Cover/Glass, Foot" pos="1,2,3" rot="0,90,0" layer="UI">
                <Shade n="Cover" colour="blue"><node n="Glass"/></Shade>
              </node>
              <node n="Foot" on="0"/>
            </node>
            """);
        SceneObject made = template.Instantiate();
        Lamp lamp = made["Lamp"].Require<Lamp>();
        Assert.Equal("Root(Clone)", made.Name);
        Assert.Equal(2.5f, lamp.Power);
        Assert.Equal([1, 2, 3], lamp.Steps);
        Assert.Equal(90, lamp.Object.LocalEuler.Y, 0.01f);
        Assert.Same(made["Lamp/Cover/Glass"], lamp.Glass);
        Assert.Same(made["Foot"], lamp.Target);
        Assert.Equal([lamp.Glass, made["Foot"]], lamp.Wires);
        Assert.Equal(("blue", 5, false), (made["Lamp/Cover"].Tag, lamp.Object.Layer, made["Foot"].Active));
    }

    [Fact]
    public void LivingObjectsGetWhatAnEditChangedAndKeepTheRest()
    {
        Template before = Read("""<node n="Root"><node n="Lamp" class="Lamp" power="1" steps="1,2"><node n="Glass" pos="1,0,0"/></node></node>""");
        SceneObject made = before.Instantiate();
        Lamp lamp = made["Lamp"].Require<Lamp>();
        // Set by hand after the tree was made. Both texts say steps="1,2", so the patch sees no
        // edit there and must leave the 7, while power goes from 1 to 5.
        lamp.Steps = [7];
        Template after = Read("""<node n="Root"><node n="Lamp" class="Lamp" power="5" steps="1,2"><node n="Glass" pos="2,0,0"/></node></node>""");
        Assert.True(before.Patch(after, world));
        Assert.Equal((5f, 7, 2f), (lamp.Power, lamp.Steps[0], lamp.Glass.LocalPosition.X));
        // An added node can't be patched in, hence false, yet the changed power still arrives.
        Assert.False(after.Patch(Read("""<node n="Root"><node n="Lamp" class="Lamp" power="6"><node n="Glass"/><node n="More"/></node></node>"""), world));
        Assert.Equal(6f, lamp.Power);
    }

    [Theory]
    [InlineData("<node>\n  <node class=\"Lamp\" power=\"much\"/>\n</node>", 2, "Power=\"much\": expected a single")]
    [InlineData("<node>\n\n  <node class=\"Nobody\"/></node>", 3, "no component class 'Nobody'")]
    [InlineData("<node><node colour=\"1\"/></node>", 1, "has no 'colour'")]
    [InlineData("<node>\n<Missing/></node>", 2, "no part 'Missing'")]
    [InlineData("<node>\n<trail d=\"M0 0 L12.0.1 4\"/></node>", 2, "Trail.Path: ")]
    [InlineData("<node>\n<trail d=\"M0 0 Q1 2 3 4\"/></node>", 2, "knows M, L and C, not Q")]
    [InlineData("<node>\n<trail d=\"M0 0 C1 2 3 4 5\"/></node>", 2, "C takes 6 numbers")]
    public void AMistakeNamesItsLine(string text, int line, string problem)
    {
        ContentException error = Assert.Throws<ContentException>(() => Read(text).Instantiate());
        Assert.Equal(line, error.Line);
        Assert.Contains(problem, error.Message);
    }
}
