namespace Windage.Ui.Widgets;

/// <summary>Writes a text of the Language table onto its label, once.</summary>
[Requires(typeof(Label))]
public sealed class AutoLanguageHandle : Component
{
    public int languageID { get; set; } = 60006;

    protected override void OnStart()
    {
        Require<Label>().Text = Texts.GetLanguage(languageID);
        Object.Remove(this);
    }
}
