namespace Windage.Ui.Hud;

/// <summary>An animal's head, with how many are shot and how many are to be.</summary>
public sealed class AnimalHeadIconData_UI(SceneObject root)
{
    private readonly Image articLeSprite = root["icon"].Require<Image>();
    private readonly Label text = root["Text"].Require<Label>();
    private readonly SceneObject item = root["item"];

    public SceneObject root { get; } = root;

    public void InitData(Sprite? sprite) => articLeSprite.Sprite = sprite;

    public void UpdateText(int current, int total)
    {
        text.Text = $"{current}/{total}";
        text.Object.Active = current != total;
        item.Active = current == total;
    }
}
