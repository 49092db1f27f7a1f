/*
 * Shows a hunt's body-part condition as an icon, a text and a count. InitData picks the icon, and
 * UpdateText then swaps the count for a tick.
 */
namespace Windage.Ui.Hud;

/// <summary>The part of the body that a hunt wants hit, and how often.</summary>
public sealed class AnimalOrganIconData_UI(SceneObject root)
{
    private readonly SceneObject itemHeartA = root["ItemHeart"], itemHeartB = root["ItemHeart"].Child(0), itemLungA = root["ItemLung"], itemLungB = root["ItemLung"].Child(0), item = root["Item"];
    private readonly Label killText = root["killNumberItem"].Require<Label>(), explanatoryText = root["explanatoryText"].Require<Label>();

    public SceneObject root { get; } = root;

    public void InitData(Location location)
    {
        // For other locations both icons keep the state they already had.
        if (location is Location.Heart or Location.Lung)
        {
            itemHeartA.Active = location == Location.Heart;
            itemLungA.Active = location == Location.Lung;
        }
        explanatoryText.Text = ConditionManager.Instance.describe;
    }

    public void UpdateText(int current, int total)
    {
        killText.Text = $"{current}/{total}";
        bool isDone = current == total;
        killText.Object.Active = !isDone;
        // Both organs' marks are set, yet only the one whose parent InitData left active can be
        // seen.
        foreach (SceneObject mark in (ReadOnlySpan<SceneObject>)[item, itemLungB, itemHeartB])
            mark.Active = isDone;
    }
}
