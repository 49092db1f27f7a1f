namespace Windage.DevTools.Tools;

/// <summary>Tells which group of features this player belongs to; nothing before he has one.</summary>
[Requires(typeof(Label))]
public sealed class ShowABTestCtrl : Component
{
    protected override void OnEnabled() => Require<Label>().Text = Preferences.GetInt(ContrastTest.CONTRAST_TEST_KEY, -1) is >= 1 and var group ? $"version:{group}" : "";
}
