/*
 * Checks the texts a player sees and the names the game compares. The constructor adds one
 * language row that the lookup tests share, and each of them sets PlayerLanguage.Current before
 * asking Texts or Words for a text. Built-in prompts come from MultipleLanguagesInfo rather than
 * the tables, so they can exist in a language for which a row is empty. The remaining tests cover
 * tag and scene names, presets, the bytes of field messages and Arabic text.
 */
using Google.Protobuf;

namespace Windage.Tests.Config;

public sealed class TextTests : GameTest
{
    /// <summary>
    /// Only four languages are filled, so that the tests can tell an empty column from a language
    /// the game doesn't know.
    /// </summary>
    public TextTests() => DataManager.Instance.csvData.Language.Add(5, new LanguageDefine { id = 5, en = "Yes", de = "Ja", cntw = "是", ar = "نعم" });

    /// <summary>
    /// Polish and simplified Chinese are known but empty in row 5, which gives "" and not English.
    /// An unknown language such as eo, or no locale, counts as English. Arabic gets its own prompt,
    /// but the English text of the row although an Arabic one is there.
    /// </summary>
    [Theory]
    [InlineData("de_AT.UTF-8", "Ja", "Später")]
    [InlineData("en-GB", "Yes", "Later")]
    [InlineData("", "Yes", "Later")]
    [InlineData("ar", "Yes", "لاحقًا")]
    [InlineData("zh-Hant-HK", "是", "以後")]
    [InlineData("zh_CN", "", "以后")]
    [InlineData("pl", "", "Później")]
    [InlineData("eo", "Yes", "Later")]
    public void TheSystemsLanguageChoosesTheText(string locale, string text, string prompt)
    {
        PlayerLanguage.Current.Value = PlayerLanguage.FromLocale(locale);
        Assert.Equal((text, prompt), (Texts.GetLanguage(5), MultipleLanguagesInfo.languageDic.Spoken().laterHints));
        Assert.Equal(text.Length > 0 ? text : "instead", Texts.GetLanguage(5, "instead"));
    }

    /// <summary>
    /// Words finds its row by the English text whatever the case, and capitals carry over to the
    /// translation. A leading ~ is dropped and keeps the text untranslated; a text without a row
    /// stays as written.
    /// </summary>
    [Theory]
    [InlineData("de", "YES", "JA"), InlineData("de", "~Yes", "Yes"), InlineData("de", "No", "No"), InlineData("en", "YES", "YES")]
    public void APanelSpeaksThePlayersLanguage(string locale, string written, string read)
    {
        PlayerLanguage.Current.Value = PlayerLanguage.FromLocale(locale);
        Assert.Equal(read, new Words(written).ToString());
    }

    /// <summary>
    /// In Turkish the capital of i is İ, so the capitals must follow the player's language. The tag
    /// [:pin] has to stay in lower case, and {0} is filled in.
    /// </summary>
    [Fact]
    public void TurksKeepTheDotOfACapitalI()
    {
        DataManager.Instance.csvData.Language.Add(6, new LanguageDefine { id = 6, en = "Enter [:pin] {0}", tr = "Giriş [:pin] {0}" });
        PlayerLanguage.Current.Value = SystemLanguage.Turkish;
        Assert.Equal("GİRİŞ [:pin] 3", Texts.Say("ENTER [:pin] {0}", 3));
    }

    [Fact]
    public void AnIdWithoutATextGivesNone() => Assert.Equal(("", "", "x"), (Texts.GetLanguage(0), Texts.GetLanguage(6), Texts.GetLanguage(-5, "x")));

    [Fact]
    public void EveryPromptIsThereInEveryLanguage()
    {
        // Keys are sorted because GetValues returns the languages by value, while a dictionary
        // keeps no such order.
        Assert.Equal(Enum.GetValues<SystemLanguage>().Where(static language => language != SystemLanguage.Other), MultipleLanguagesInfo.languageDic.Keys.Order());
        Assert.Equal(MultipleLanguagesInfo.languageDic.Keys, MultipleLanguagesInfo.languageDicNewVersion.Keys);
        foreach (LanguageInfo info in (IEnumerable<LanguageInfo>)[.. MultipleLanguagesInfo.languageDic.Values, .. MultipleLanguagesInfo.languageDicNewVersion.Values])
            Assert.All(info.GetType().GetFields(), field => Assert.NotEqual("", field.GetValue(info)));
    }

    [Fact]
    public void TagsLayersAndScenesAreComparedAsSpelled()
    {
        Assert.Equal((EnvMaterials.metal, EnvMaterials.None, EnvMaterials.None, EnvMaterials.None),
            (CommonDefines.getMaterial("metal"), CommonDefines.getMaterial("Metal"), CommonDefines.getMaterial("Max"), CommonDefines.getMaterial(null)));
        Assert.Equal((HitObjectType.SelfWater, HitObjectType.None), (CommonDefines.getHitType("SelfWater"), CommonDefines.getHitType("None")));
        Assert.Equal((true, false, false), (CommonDefines.IsEmptyString("none"), CommonDefines.IsEmptyString("None"), CommonDefines.IsEmptyString(" ")));
        Assert.Equal((true, false), (SceneName.isShootingScene("Bake_Pool Scene"), SceneName.isShootingScene("Bake_Pool_Scene")));
    }

    [Fact]
    public void PresetsComeFromTheFirstRow()
    {
        DataManager.Instance.InitData();
        // The tables must be loaded before this call, since the presets are taken from them.
        GamePredata.Instance.InitData();
        GameConfigDefine row = DataManager.Instance.csvData.GetGameConfigByid(1)!;
        Assert.Equal(new FloatRange(row.CameraVerticalFreeRange[0], row.CameraVerticalFreeRange[1]), GamePredata.Instance.CameraVerticalFreeRange);
        Assert.Equal(row.CrosshairPosition[2], GamePredata.Instance.CrosshairTrans.position.Z);
    }

    [Fact]
    public void FieldMessagesKeepTheirBytes()
    {
        // 08 03 is field 1 with the number 3; 52 01 61 is field 10 with a text of one byte, "a".
        Assert.Equal("08035201" + "61", Convert.ToHexString(new FieldData { ID = 3, PlayerPos1 = "a" }.ToByteArray()));
        // The first entry holds field 12 with the value 1, which isn't written again, while both
        // entries themselves remain, even the empty one.
        Assert.Equal("0A000A00", Convert.ToHexString(FieldDataArray.Read(Convert.FromHexString("0A0260010A00")).ToByteArray()));
    }

    [Theory]
    [InlineData("مَرْحَبًا 12", false, true, "مرحبا ١٢"), InlineData("مَرْحَبًا 12", true, false, "مَرْحَبًا 12")]
    public void ArabicLosesVowelMarksAndGetsItsOwnDigits(string text, bool marks, bool digits, string expected) =>
        Assert.Equal(expected, ArabicFixer.Fix(text, showTashkeel: marks, useHinduNumbers: digits));

    /// <summary>
    /// The 3 that stands alone changes, but the 7 belongs to a Latin word and stays.
    /// </summary>
    [Fact]
    public void LatinWordsKeepTheirDigits() => Assert.Equal("المستوى ٣ sniper7", ArabicFixer.Fix("المستوى 3 sniper7", rightToLeft: false));
}
