/*
 * Gathers a level's limit, star conditions and weapon wishes from the tables in its constructor,
 * and passes them to the panel in UpdateShow. The player's attributes are compared in the
 * constructor, too, so a later change to the weapon needs a new object to show.
 */
using System.Globalization;

namespace Windage.Ui.Menus.Entry;

/// <summary>Reads what a <see cref="LevelInfoPanel"/> shows of a level.</summary>
public sealed class LevelUIData
{
    public readonly record struct Attribute(int currentValue, string content, int type, bool isSatisfy);

    /// <summary>Format texts: bullets, seconds, points; and the first of the names of attributes.</summary>
    private const int NumberText = 60111, TimeText = 60112, StarText = 60113, FirstName = 43100;

    private readonly LevelInfoPanel m_showUIClass;
    private readonly int m_target_type, m_bulletNumber;
    private readonly int[] stars = new int[3];
    private readonly Attribute[] m_attributeData;

    public LevelUIData(int level, LevelInfoPanel view)
    {
        m_showUIClass = view;
        TableData tables = DataManager.Instance.csvData;
        if (tables.GetChallengeDataByID(level) is { } challenge)
        {
            (m_target_type, m_bulletNumber) = (challenge.ConstraintType, challenge.ConstraintValue);
            // Conditions beyond the third are ignored; where there are fewer, the other stars stay
            // at 0.
            for (int i = 0; i < Math.Min(stars.Length, challenge.Condition.Length); i++)
                stars[i] = challenge.Condition[i];
        }
        LevelDefine? row = tables.GetLevelByID(level);
        // This changes shared state, which stays set after the constructor is done.
        if (row is not null)
            WeaponAttributeData.instance.currentUseWeaponType = (WeaponType)row.fittedWeapon;
        // Types and values belong together by index, so each type needs a value at its place. The
        // name's text is 43100 plus the type: type 2 reads 43102. The value is cut to a whole
        // number for showing, but compared as it stands. An unknown level has no wishes.
        m_attributeData = [.. (row?.AttributeTypeData ?? []).Select((type, i) => new Attribute((int)row!.AttributeValueData[i], Texts.GetLanguage(FirstName + type), type,
            new AttributeShowData((AttributeType)type, row.AttributeValueData[i], 0).IsMetBy(CacheDataClass.GetAttributeByType((AttributeType)type))))];
    }

    public void UpdateShow()
    {
        // A limit that isn't Time reads as bullets, also when the level has no challenge; the
        // number is then 0.
        m_showUIClass.SetLevelStarConditions(Fill(m_target_type == (int)Enum_ConstraintType.Time ? TimeText : NumberText, m_bulletNumber), Star(0), Star(1), Star(2));
        m_showUIClass.SetAttributeData(m_attributeData);
    }

    private string Star(int index) => Fill(StarText, stars[index]);
    private static string Fill(int text, int number) => string.Format(CultureInfo.InvariantCulture, Texts.GetLanguage(text), number);
}
