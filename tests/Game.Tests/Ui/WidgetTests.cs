using Windage.Engine.Ui;
using Windage.Ui.Widgets;

namespace Windage.Tests.Ui;

/// <summary>Small things that templates carry.</summary>
public sealed class WidgetTests : GameTest
{
    [Fact]
    public void ASmallThingComesFromThePoolWithItsTextAndGoesBackWhenHidden()
    {
        UIMainController.Ensure();
        SceneObject place = new("Place") { Active = false };
        AutoLoadMiniTemplateText widget = place.Add<AutoLoadMiniTemplateText>();
        widget.miniTemplateType = MiniTemplateType.Multiple;
        widget.SetData("x5");
        place.Active = true;
        SceneObject shown = widget.Shown!;
        Assert.Equal("x5", shown.GetInChildren<Label>()!.Text);

        // For a blink it keeps what it has.
        place.Active = false;
        place.Active = true;
        World.Run(0.1f);
        Assert.Same(shown, widget.Shown);
        place.Active = false;
        World.Run(0.1f);
        Assert.Null(widget.Shown);
        Assert.Same(shown, ObjectPool.Instance!.Pop(new PoolLabel(PoolType.UI_permanent, "Multiple"), ""));
    }

    [Fact]
    public void TheWaitBetweenAdvertsTellsWhatIsLeftAndBeginsAfresh()
    {
        new SceneObject("Global").Add<UIManager>();
        float last = 9;
        UIManager.onCoolingToComplete.Value = left => last = left;
        UIManager.IsAdCountDown.Value = true;
        World.Run(4.9f);
        Assert.InRange(last, 0.01f, 0.2f);
        World.Run(0.2f);
        Assert.True(last <= 0);
        Assert.Equal((false, 5f), (UIManager.IsAdCountDown.Value, UIManager.CoolingTime));
    }
}
