namespace Windage.Battle.Field;

// One plug-in for each family of fields: where the light comes from without a sun, and how dark shadows are.

public sealed class MilitaryPlugin() : BaseField(new(0.6f, -1, 0.6f), 0.58f)
{
    public override void windTakeEffect(Vector3 wind) { }
}

public sealed class GarageCSPlugin() : BaseField(new(0.7f, 3.04f, -2.68f), 0.5f);

public sealed class GaragePlugin() : BaseField(default, 0.5f);

public sealed class HarbourPlugin() : BaseField(new(0.27f, -0.19f, 0.95f), 0.24f);

public sealed class TownFieldPlugin() : BaseField(new(-1.727f, 2.2f, -1.93f), 0.58f);

public sealed class CangkuPlugin : BaseField
{
    public Vector3 LightDir { get; set; } = new(0.27f, -0.94f, 0.95f);
    protected override Vector3 Default_Main_Light => LightDir;
}

public sealed class OutFactoryPlugin : BaseField
{
    public bool Daylight { get; set; }
    protected override Color Default_Shadow_Color => new(0, 0, 0, Daylight ? 0.67f : 0.42f);
}

public sealed class StadiumPluginEx : BaseField
{
    public override void windTakeEffect(Vector3 wind) { }
}
