/*
 * Checks the grading of devices, the materials on targets, fields and hands, and the end of pooled
 * effects. The grading tests build a DetectHardware from facts, feed it a score or the picture
 * times of whole battles, and read the grade back from it or from Quality.Class. The material
 * tests switch a look on and off and compare shader names and values with those from before.
 * World.Run and World.Step move time on, so what is asserted after them depends on how many
 * seconds have passed since the object was set going.
 */
using System.Globalization;
using Windage.Engine.Rendering.Effects;

namespace Windage.Tests.Battle.Field;

/// <summary>How a computer is graded, what targets are drawn with, and how effects end.</summary>
public sealed class ShadingTests : GameTest
{
    /// <summary>
    /// Rows of Devices change one fact of this record at most, so a grade other than HighEnd can be
    /// laid to that fact. A with expression makes a copy, which keeps this shared record as it is.
    /// </summary>
    private static readonly DeviceFacts Good = new("System", 3000, 8000, 3000);

    /// <summary>
    /// The bool is the expected AllowedModify. Two rows end at MiddleLowEnd, yet just the one with
    /// the slower processor may still be regraded; drawing by processor gives the same grade but
    /// closes it.
    /// </summary>
    public static TheoryData<DeviceFacts, End_Device, bool> Devices => new()
    {
        { Good, End_Device.HighEnd, false },
        { Good with { IsOldGraphics = true }, End_Device.LowEnd, false },
        { Good with { System = "Phone OS 5 / API-19" }, End_Device.LowEnd, false },
        { Good with { System = "Phone OS 9 / API-28 (x)" }, End_Device.HighEnd, false },
        { Good with { GraphicsMemory = 999 }, End_Device.LowEnd, false },
        { Good with { ProcessorSpeed = 2500 }, End_Device.MiddleLowEnd, true },
        { Good with { DrawsByProcessor = true }, End_Device.MiddleLowEnd, false },
    };

    [Theory]
    [MemberData(nameof(Devices))]
    public void AComputerIsGradedByWhatIsKnownOfIt(DeviceFacts facts, End_Device grade, bool open)
    {
        DetectHardware hardware = new(facts);
        Assert.Equal((grade, open), (hardware.performance, hardware.AllowedModify));
        // Only an open grade hears of the drawing test.
        hardware.ModifyPerformance_mesh(100.5f);
        // With ProcessorSpeed at 2500 the open MiddleLowEnd rises to HighEnd at 100.5; a closed
        // LowEnd or HighEnd has to come through the same call unchanged.
        Assert.Equal(open ? End_Device.HighEnd : grade, hardware.performance);
    }

    /// <summary>
    /// The scores stand on both sides of the bounds: 199 is LowEnd and 200 MiddleLowEnd, 999 is
    /// MiddleHighEnd and 1000 HighEnd. A score of 0 isn't taken as a very low one: the device keeps
    /// the MiddleLowEnd that its facts gave it.
    /// </summary>
    [Theory]
    [InlineData(0, End_Device.MiddleLowEnd)]
    [InlineData(199, End_Device.LowEnd)]
    [InlineData(200, End_Device.MiddleLowEnd)]
    [InlineData(999, End_Device.MiddleHighEnd)]
    [InlineData(1000, End_Device.HighEnd)]
    public void AKnownDeviceHasItsScore(float score, End_Device grade)
    {
        // This speed leaves the grade open to change. With the facts of Good it would be closed,
        // and the score would have nothing to act on.
        DetectHardware hardware = new(Good with { ProcessorSpeed = 2500 });
        hardware.ModifyPerformance_net(score);
        hardware.SettingByPerformance();
        // The cast holds as long as End_Device and QualityClass number their members alike; a
        // member put into one of them has to go into the other at the same place.
        Assert.Equal((grade, (QualityClass)grade), (hardware.performance, Quality.Class));
    }

    /// <summary>Of each battle the milliseconds that a picture took, and the class it was drawn with.</summary>
    [Theory]
    [InlineData("a strong processor climbs and stays", "6:1 7:2 8:3 9:3 9:3")]
    [InlineData("one with little to spare doesn't try", "12:1 15:1 12:1 15:1")]
    [InlineData("what was too much isn't soon tried again", "9:1 10:2 22:3 10:2 10:2 10:2 10:2 10:2 10:2 10:2 10:2 21:3 10:2 10:2 10:2 10:2 10:2 10:2 10:2 10:2 10:2")]
    [InlineData("easy battles have to be in a row", "9:1 20:2 9:1 9:1 9:1 9:1 13:1 9:1 9:1 9:1 9:1 9:1 9:1 9:1 9:1 9:2")]
    [InlineData("nothing goes below the grade of the start", "40:1 40:1 9:1 9:2")]
    public void AProcessorThatDrawsFindsItsClassFromBattleToBattle(string story, string battles)
    {
        // Drawing by processor starts at class 1, the lowest in these stories. After 22 ms at
        // class 3 the class falls to 2, and eight battles of 10 ms pass before 3 is tried again;
        // after the second failure nine aren't enough. In the story of easy battles the 13 ms
        // breaks the row, so eight more of 9 ms are needed before class 2 returns.
        DetectHardware hardware = new(Good with { DrawsByProcessor = true });
        List<string> seen = [];
        foreach (string battle in battles.Split(' '))
        {
            string time = battle.Split(':')[0];
            // The class is noted before the battle is learned from, so a battle's effect shows in
            // the next pair: in "6:1 7:2" the 6 ms drawn at class 1 are what raises it to 2.
            seen.Add($"{time}:{(int)hardware.performance}");
            hardware.LearnFrom(Battle(double.Parse(time, CultureInfo.InvariantCulture)));
        }
        // The whole run is compared at once, so that a failure prints the full course of classes
        // and not just the first wrong one.
        Assert.True(battles == string.Join(' ', seen), $"{story}: {string.Join(' ', seen)}");
    }

    [Fact]
    public void ALearnedClassIsRememberedUnlessOneIsSet()
    {
        // 300 pictures are too few to judge by: the grade stays, though 5 ms each would be quick
        // enough to climb.
        DetectHardware.Instance.LearnFrom(Battle(5, pictures: 300));
        Assert.Equal(End_Device.MiddleLowEnd, DetectHardware.Instance.performance);
        // A few late pictures, as when something loads, don't count.
        DetectHardware.Instance.LearnFrom(Battle(5, late: 60));
        Assert.Equal(QualityClass.MiddleHigh, Quality.Class);
        // Built without facts, a new instance starts from the class that the other one learned,
        // which shows that it is kept outside the instance.
        DetectHardware later = new();
        Assert.Equal(End_Device.MiddleHighEnd, later.performance);
        // Once a grade is fixed, battles of 50 ms don't lower it. The fixed grade isn't remembered
        // either: the next new instance still starts at the learned MiddleHighEnd.
        later.Fix(End_Device.HighEnd);
        later.LearnFrom(Battle(50));
        Assert.Equal((End_Device.HighEnd, End_Device.MiddleHighEnd), (later.performance, new DetectHardware().performance));
    }

    /// <summary>
    /// Gives the record of one battle. The late pictures are part of the total and come first, at
    /// 90 ms each; with late at 60, the other 940 take the given time.
    /// </summary>
    private static PictureWork Battle(double milliseconds, int pictures = 1000, int late = 0)
    {
        PictureWork work = new();
        work.Begin();
        for (int i = 0; i < pictures; i++)
            work.Add(i < late ? 90 : milliseconds);
        return work;
    }

    [Fact]
    public void WarmthDoesNotStayOnATarget()
    {
        ModelRenderer shown = new SceneObject("target").Add<ModelRenderer>();
        TargetRendererChange look = shown.Object.Add<TargetRendererChange>();
        BaseField field = new SceneObject("field").Add<BaseField>();
        look.ApplyShadow(Shadow_Feature.Hard_Shadow, field, 1);
        look.ApplyThermal();
        Assert.Equal("hunt/TargetThemography", shown.Material!.Shader);
        // This value marks the thermal material. Were ApplyThermal to build or reset it on a
        // second call, the 5 would be gone.
        shown.Material.Set("_Brightness", 5);
        look.ApplyThermal();
        Assert.Equal(5, shown.Material.Get("_Brightness"));
        look.ApplyShadow(Shadow_Feature.Soft_Shadow, field, 3);
        // W of the light direction carries the last argument of ApplyShadow, here 3.
        Assert.Equal(("hunt/TargetPlanarShadow", 3f), (shown.Material.Shader, shown.Material.GetVector("_LightDir").W));
        // A feature given as the bare number 7 still ends with the planar shadow shader, not with
        // an error or the thermal one.
        look.ApplyShadow((Shadow_Feature)7, field, 1);
        Assert.Equal("hunt/TargetPlanarShadow", shown.Material.Shader);
    }

    [Fact]
    public void AnEffectPlayedAgainGoesBackOnceAndLater()
    {
        Utils.CreatUICanvas();
        SceneObject thing = new("effect");
        thing.Add<ParticleEffect>().Add(new ParticleSystem { Burst = 1, Life = new Vector2(1) });
        DelayDisable effect = thing.Add(new DelayDisable { delay = 1, usePool = true, z = 4 });
        effect.PlayEff(new Vector3(1, 2, 3), null, local: false);
        // The z of DelayDisable takes the place of the position's own: 3 becomes 4, while X and Y
        // are kept.
        Assert.Equal(new Vector3(1, 2, 4), thing.Position);
        World.Run(0.7f);
        // Playing again starts the delay of 1 second anew. The first play would have ended at 1.0,
        // but at 1.4 the effect is still active; it goes at 1.7, before the 1.8 of the last check.
        effect.PlayEff(default, null, local: false);
        World.Run(0.7f);
        Assert.True(thing.Active);
        World.Run(0.4f);
        Assert.False(thing.Active);
        Assert.Same(thing, ObjectPool.Instance!.Pop(new PoolLabel(PoolType.Normal, "effect"), ""));
        // The second Pop finds nothing, so two plays have put the object into the pool once. Twice
        // would hand the same object to two users.
        Assert.Null(ObjectPool.Instance.Pop(new PoolLabel(PoolType.Normal, "effect"), ""));
    }

    [Fact]
    public void AFieldLooksAsBeforeOnceWarmthIsSwitchedOff()
    {
        SceneObject field = new("field"), land = new("land", field), water = new("water", field);
        Material shared = new() { Color = new Color(0.2f, 0.5f, 0.1f) }, pond = new();
        pond.Set("_specularLight", 0.7f);
        // Hill and rock share one material, so its colour must be stored and given back as one,
        // however many renderers use it.
        foreach (SceneObject part in (SceneObject[])[new("hill", land), new("rock", land)])
            part.Add(new ModelRenderer { Material = shared });
        new SceneObject("pond", water).Add(new ModelRenderer { Material = pond });
        land.Add(new ColorDataBase { color = new Color(0, 0, 1) });
        water.Add(new ColorDataWater());
        field.Add<HongWaiXianParme>();

        // Switching off before warmth was ever on must leave the field as it is. Switching on
        // twice must not store the warm colours as the ones to go back to.
        BattleDataSource.Instance.SetThermal(false);
        BattleDataSource.Instance.SetThermal(true);
        BattleDataSource.Instance.SetThermal(true);
        Assert.Equal((new Color(0, 0, 1), 0.1f), (shared.Color, pond.Get("_specularLight")));
        BattleDataSource.Instance.SetThermal(false);
        Assert.Equal((new Color(0.2f, 0.5f, 0.1f), 0.7f), (shared.Color, pond.Get("_specularLight")));
    }

    [Fact]
    public void TheLinesOfAScopeShineBeforeTheThermalPicture()
    {
        Camera eye = new SceneObject("eye").Add<Camera>(), panels = new SceneObject("panels").Add<Camera>();
        new SceneObject("rig").Add(new Shoot { uiCamera = panels });
        CrosshairObject crosshair = Resources.Load<Template>("Prefabs/Crosshairs/Crosshair")!.Instantiate().Require<CrosshairObject>();
        Canvas view = crosshair.Object.GetInChildren<Canvas>(inactive: true)!;
        Image line = crosshair.Scope!.GetInChildren<Image>(inactive: true)!;
        // The tint is read before the crosshair is shown, as the value that has to return once
        // thermal is off.
        Color dark = line.Tint;
        crosshair.ShowIn(eye);
        BattleDataSource.Instance.SetThermal(true);
        // Thermal moves the canvas from the eye to the uiCamera of Shoot, and switching it off
        // moves it back.
        Assert.Same(panels, view.Camera);
        Assert.True(line.Tint.G > 0.9f);
        BattleDataSource.Instance.SetThermal(false);
        Assert.Equal((eye, dark), (view.Camera, line.Tint));
    }

    [Fact]
    public void OnlyBeginnersSeeTargetsBlinkAndOthersOfTheirKindDoNot()
    {
        Material fur = new();
        TargetDataDefine row = new() { ID = 7, ResourceName = "deer", Type = 1, Attrib = 2, Life = 1, SelfScale = "1,1,1" };
        SceneObject place = new("place");
        TargetObject target = TargetObject.GetTarget(null, row, place, "", new TargetManager(null), -1, 1, Vector3.Zero)!;
        ModelRenderer part = new SceneObject("part", target.m_objShape).Add(new ModelRenderer { Material = fur });
        part.Object.Add(new TargetRendererGather { targetObj = target, playFlashAni = true });
        Global.currLevel = 3;
        World.Run(0.3f);
        // Without the guide version the part keeps the very same material object, so nothing was
        // copied for a blink.
        Assert.Same(fur, part.Material);
        UIManager.isGuideVersion.Value = true;
        World.Run(0.15f);
        // The blink tints a material of the part's own. The shared fur stays white, or other
        // animals with that fur would blink too.
        Assert.True(part.Material!.Color.R < 1);
        Assert.Equal(Color.White, fur.Color);
        // After 4 seconds the colour is taken as the one at rest, and 15 seconds later it has to
        // be the same.
        World.Run(4);
        Color rest = part.Material.Color;
        World.Run(15);
        Assert.Equal(rest, part.Material.Color);
    }

    [Fact]
    public void EquipmentTakesTheMaterialThatItsNameLeadsTo()
    {
        ModelRenderer hand = new SceneObject("hand").Add<ModelRenderer>();
        RendererGather look = hand.Object.Add(new RendererGather { Fit_Renderer = hand, default_mat_name = "Arm_MOBILEDIFF" });
        look.ApplyMaterial(Material_Feature.MOBILEDIFF);
        // The renderer is still bare right after the request. FinishLoads and World.Step have to
        // run before a material can be expected on it.
        Assert.Null(hand.Material);
        look.ApplyMaterial(Material_Feature.MOBILESPEC);
        Resources.FinishLoads();
        World.Step(2);
        Assert.True(hand.Material!.Get("gloss") > 0);
        // This overload takes the light direction from the field's plugin and writes it to the
        // material already on the hand, so it comes after the load.
        look.ApplyMaterial(new SceneObject("field").Add<HarbourPlugin>());
        Assert.Equal(new Vector4(0.27f, 0.19f, 0.95f, 0), hand.Material.GetVector("_LightDir"));
        // A base name with this ending leads to no MOBILESPEC material, and the call throws
        // instead of leaving the old one on unnoticed.
        look.default_mat_name = "arm_PBR";
        Assert.Throws<InvalidOperationException>(() => look.ApplyMaterial(Material_Feature.MOBILESPEC));
    }
}
