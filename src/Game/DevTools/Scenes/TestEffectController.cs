namespace Windage.DevTools.Scenes;

/// <summary>A button that puts the night sight before its camera and takes it away.</summary>
[Requires(typeof(ThermalTest))]
public sealed class TestEffectController : Component
{
    private bool isOpen;

    protected override void OnCreated()
    {
        Require<ThermalTest>().Enabled = false;
        Studio.Buttons(Object, ("NIGHT SIGHT", OnClickBtn));
    }

    public void OnClickBtn()
    {
        isOpen = !isOpen;
        Require<ThermalTest>().Enabled = isOpen;
    }
}
