/*
 * Fills one row of the list from the tables: face, description, icon and, for three kinds of
 * skill, a badge with the size of the effect. MateSkillContrl calls OnInit on each row it clones,
 * and Icons and Backs have to be set by then.
 */
using System.Globalization;

namespace Windage.Modes.Mates;

/// <summary>What one companion helps with, in the list that a battle shows.</summary>
public sealed class MateSkillInfo : Component
{
    private const float Height = 31.5f, Short = 65, Long = 95;

    [Child] public Image Face { get; set; } = null!;
    [Child] public Image Icon { get; set; } = null!;
    [Child] public Label Words { get; set; } = null!;
    [Child] public Image Back { get; set; } = null!;
    [Child("Back/Text")] public Label Text { get; set; } = null!;

    /// <summary>By kind of skill.</summary>
    public Sprite[] Icons { get; set; } = [];

    /// <summary>What takes something off, and what adds to it.</summary>
    public Sprite[] Backs { get; set; } = [];

    public void OnInit(int id)
    {
        // Off first, so that a kind of skill without a case below shows no badge.
        Back.Object.Active = false;
        if (DataManager.Instance.csvData.GetGameMateByID(id) is not { } mate)
            return;
        Face.Sprite = Resources.Load<Sprite>($"MateIcon/{mate.iconName}");
        Words.Text = int.TryParse(mate.skillDescription, CultureInfo.InvariantCulture, out int text) ? Texts.GetLanguage(text) : "";
        // A kind outside Icons leaves the icon as it was.
        if (mate.mateSkillType >= 0 && mate.mateSkillType < Icons.Length)
            Icon.Sprite = Icons[mate.mateSkillType];
        switch ((MateSkillType)mate.mateSkillType)
        {
            // skillResult is a share here and for the wind, so 0.25 reads as 25%. For
            // AddShootTimes it is shown as it stands.
            case MateSkillType.AddGoldsOutput: Tell($"+{Number(mate.skillResult * 100)}%", Backs[1], Short); break;
            case MateSkillType.AddWindResistance: Tell($"-{Number(mate.skillResult * 100)}%", Backs[0], Short); break;
            case MateSkillType.AddShootTimes: Tell(Texts.Say("Times+{0}", Number(mate.skillResult)), Backs[1], Long); break;
        }
    }

    /// <summary>
    /// Seven digits round off what the float product adds, and the invariant culture keeps a point
    /// as the decimal sign.
    /// </summary>
    private static string Number(float value) => value.ToString("G7", CultureInfo.InvariantCulture);

    private void Tell(string text, Sprite back, float width)
    {
        (Text.Text, Back.Sprite, Back.Object.Rect!.SizeDelta, Back.Object.Active) = (text, back, new Vector2(width, Height), true);
    }
}
