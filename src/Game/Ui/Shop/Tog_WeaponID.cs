using Windage.Ui.Hud;

namespace Windage.Ui.Shop;

/// <summary>One weapon in the row of a shelf; choosing it reports its place.</summary>
public sealed class Tog_WeaponID
{
    private static readonly Color InUse = new(0.3f, 0.6f, 0.25f), Idle = new(0.3f, 0.3f, 0.3f);

    private readonly SceneObject root;
    private readonly Toggle s_Toggle;
    private readonly Action<int> UpdateProperty;
    private int s_id;

    public Tog_WeaponID(SceneObject root, ToggleGroup group, Action<int> chosen)
    {
        (this.root, UpdateProperty) = (root, chosen);
        s_Toggle = root.Require<Toggle>();
        s_Toggle.SetSilently(false);
        s_Toggle.Group = group;
        s_Toggle.Changed += OnValueChange;
    }

    /// <param name="name">Of the weapon.</param>
    /// <param name="id">What is reported.</param>
    /// <param name="isOwned">It carries the mark.</param>
    /// <param name="chapter">The one that unlocks it; empty when it is to be had.</param>
    public void InitWeaponUIData(string name, int id, bool isOwned, string chapter)
    {
        s_id = id;
        WeaponNameTextUpdate(name);
        SetIsOwned(isOwned);
        root["Chap"].Active = chapter.Length > 0;
        root["Chap/Text"].Require<Label>().Text = chapter;
    }

    /// <summary>A weapon that is won in pieces tells how many there are; one without any keeps silent.</summary>
    public void ShowPieces(int pieces, int most)
    {
        SceneObject bar = root["Pieces"];
        bar.Active = pieces > 0;
        if (!bar.Active)
            return;
        bar["Fill"].Require<Image>().Amount = pieces / (float)most;
        bar["Value"].Require<Label>().Text = $"{pieces}/{most}";
    }

    public void ShowPicture([Names<Sprite>] string picture) => root["Icon"].Require<Image>().Sprite = Resources.Load<Sprite>(picture);

    public void WeaponNameTextUpdate(string name) => root["WeaponID"].Require<Label>().Text = name;
    public void SetIsOwned(bool isOwned) => root["Owned"].Active = isOwned;
    public void SetIsOn(bool isOn) => s_Toggle.IsOn = isOn;
    public void SetIsOwendColour(bool isInUse) => root["Owned"].Require<Image>().Tint = isInUse ? InUse : Idle;

    private void OnValueChange(bool isOn)
    {
        if (!isOn)
            return;
        if (!GlobalDataSource.Instance.isIgnroeCallback)
            SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        UpdateProperty(s_id);
    }

    public void Destory()
    {
        s_Toggle.Changed -= OnValueChange;
        s_Toggle.SetSilently(false);
        s_Toggle.Group = null;
        Items.GiveBack(root);
    }
}
