/*
 * Opens a dialog about one piece of equipment when SHOW_EQUIP_ORIGIN is broadcast with its id, as
 * MateEquipmentItem does on a click. Closing switches off the Dialog child and not this component,
 * which goes on listening and reads the player's fragments anew for each piece it shows.
 */
using System.Globalization;

namespace Windage.Modes.Mates;

/// <summary>Tells of a companion's piece how much of it there is, and where to find the rest.</summary>
public sealed class EquipmentOriginInfo : Component
{
    public const string SHOW_EQUIP_ORIGIN = "SHOW_EQUIP_ORIGIN";

    [Child] public SceneObject Dialog { get; set; } = null!;
    [Child("Dialog/Card/Close")] public Button Close { get; set; } = null!;
    [Child("Dialog/Card/Name")] public Label Title { get; set; } = null!;
    [Child("Dialog/Card/Icon")] public Image Icon { get; set; } = null!;
    [Child("Dialog/Card/Bar/Fill")] public Image Fill { get; set; } = null!;
    [Child("Dialog/Card/Bar/Value")] public Label Count { get; set; } = null!;
    [Child("Dialog/Card/Origin")] public Label Origin { get; set; } = null!;

    protected override void OnCreated()
    {
        Dialog.Active = false;
        Close.Clicked += () =>
        {
            SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
            Dialog.Active = false;
        };
        EventBus.AddListener<int>(SHOW_EQUIP_ORIGIN, Show, permanent: true);
    }

    protected override void OnDestroyed() => EventBus.RemoveListener<int>(SHOW_EQUIP_ORIGIN, Show);

    private void Show(int id)
    {
        if (DataManager.Instance.csvData.GetMateEquipmentByID(id) is not { } piece)
            return;
        SoundManager.Instance.Play("UI_TURN_OUT");
        // Includes fragments that haven't been seen to fly in yet, so the number can be higher
        // than the one on the piece's slot.
        int held = Player.instance.GetEquipmentFragments(id);
        (Title.Text, Origin.Text) = (TextOf(piece.name), TextOf(piece.originDescription));
        Icon.Sprite = Resources.Load<Sprite>($"MateIcon/{piece.iconName}");
        Count.Text = $"{held}/{piece.maxFragmentCount}";
        // The cast avoids whole-number division: 3 of 10 fills 0.3 of the bar, not 0.
        Fill.Amount = (float)held / piece.maxFragmentCount;
        Origin.Object.Active = held < piece.maxFragmentCount;
        Dialog.Active = true;
    }

    /// <summary>
    /// The tables keep the text's number as a string; one that doesn't parse gives an empty text
    /// instead of an exception.
    /// </summary>
    private static string TextOf(string id) => int.TryParse(id, CultureInfo.InvariantCulture, out int text) ? Texts.GetLanguage(text) : "";
}
