/*
 * One cell of the item choice, drawn wholly from its state: setting state stores it and redraws
 * background, mark and count. InitData must be called after construction, as the constructor draws
 * nothing.
 */
namespace Windage.Ui.Hud.Entry;

/// <summary>A level item that may be taken along: none left, some left, chosen.</summary>
public sealed class WeaponShowUI_ItemUI
{
    public enum State { None, NoUse, Use }

    private readonly Image bgSprite, articLeSprite, itemSprite;
    private readonly Label number;

    public WeaponShowUI_ItemUI(SceneObject root, Action<WeaponShowUI_ItemUI> clicked)
    {
        this.root = root;
        (bgSprite, articLeSprite, itemSprite, number) = (root.Require<Image>(), root["icon"].Require<Image>(), root["item"].Require<Image>(), root["Text"].Require<Label>());
        Button s_click = root.Require<Button>();
        // The scene object comes from Items.Take and goes back there, so it may still carry the
        // handler of an earlier cell, which would answer the tap too.
        s_click.RemoveListeners();
        s_click.Clicked += () => clicked(this);
    }

    public SceneObject root { get; }
    public int ID { get; init; }

    public State state
    {
        get;
        set => OnStateChange(field = value);
    }

    private void OnStateChange(State state)
    {
        bgSprite.Sprite = Items.Icon(state == State.Use ? "Sprite/PropsBgChoice 1" : "Sprite/PropsBg 1");
        itemSprite.Sprite = Items.Icon(state switch { State.None => "Sprite/003", State.NoUse => "Sprite/002", _ => "Sprite/001" });
        // The count is seen only while the item is owned but not chosen.
        number.Object.Active = state == State.NoUse;
    }

    public void InitData(Sprite? icon, int count)
    {
        articLeSprite.Sprite = icon;
        number.SetNumber(count);
        // Never gives Use; the owner sets that afterwards, so calling this again undoes a choice.
        state = count == 0 ? State.None : State.NoUse;
    }
}
