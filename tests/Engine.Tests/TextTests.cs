/*
 * Checks how text is prepared and set: writing direction, line breaks, markup, styles, fitting and
 * the grouping of numbers. Most layout tests go through Write, which makes a label of a given size
 * on its own canvas, and then compare letter positions or the line count. Bidi and Markup are also
 * called directly, without a label. Letter indices count what is shown, so markup tags don't shift
 * them.
 */
using System.Numerics;
using Windage.Engine.Scene;
using Windage.Engine.Text;
using Windage.Engine.Ui;

namespace Windage.Engine.Tests;

public sealed class TextTests : IDisposable
{
    private readonly World world = new(seed: 1) { ThrowFaults = true };

    public void Dispose() => world.Dispose();

    private Label Write(string text, Vector2 size, bool fit = false)
    {
        SceneObject canvas = new("Canvas");
        canvas.Add<Canvas>();
        Label label = new SceneObject("Text", canvas).Add<Label>();
        (label.Text, label.BestFit, label.Object.Rect!.SizeDelta) = (text, fit, size);
        return label;
    }

    // Capitals stand for Hebrew, as in the tables of the Unicode standard; levels: even runs right, odd runs left.
    [Theory]
    [InlineData("car is THE CAR in arabic", "000000011111110000000000")]
    [InlineData("he said \"IT IS 123, OK\"", "00000000011111122211110")]
    [InlineData("ABC def 12.5%", "1111222222222")]
    [InlineData("ABC 12/3 DEF", "111122221111")]
    [InlineData("ABC (xyz) DE", "111112221111")]
    public void MixedDirectionsGetTheLevelsOfTheUnicodeRules(string text, string levels)
    {
        // A becomes U+05D0, B becomes U+05D1 and so on. One character replaces one, so the digits
        // of the expected string still line up with the text as written.
        string mixed = string.Concat(text.Select(c => c is >= 'A' and <= 'Z' ? (char)('\u05d0' + (c - 'A')) : c));
        byte[] found = new byte[mixed.Length];
        Bidi.FindLevels(mixed, found);
        // Each level prints as a single digit. In "ABC 12/3 DEF" the number and its slash get 2
        // between the 1s of the capitals.
        Assert.Equal(levels, string.Concat(found));
    }

    [Fact]
    public void RightToLeftWordsBeginAtTheRight()
    {
        Label label = Write("مرحبا 25 صيد", new Vector2(400, 40));
        // Index 0 is the first letter of the first word, 7 the digit 5 and 11 the last letter.
        // Within the number the 2 at index 6 must still stand left of the 5.
        float first = label.LetterAt(0).X, number = label.LetterAt(7).X, last = label.LetterAt(11).X;
        Assert.True(first > number && number > last, $"{first} {number} {last}");
        Assert.True(label.LetterAt(6).X < label.LetterAt(7).X);
    }

    /// <summary>
    /// A backslash followed by n counts as a line break too, and an empty line counts, which gives
    /// four for the fourth case. Chinese breaks without spaces, but a single word too wide for its
    /// label stays whole.
    /// </summary>
    [Theory]
    [InlineData("One two three four", 120, 2)]
    [InlineData("One two three four", 400, 1)]
    [InlineData("One\ntwo", 400, 2)]
    [InlineData("One\\ntwo\n\nthree", 400, 4)]
    [InlineData("狩猎大师的传奇故事", 130, 2)]
    [InlineData("Unbreakable", 20, 1)]
    public void LinesBreakWhereTheyMay(string text, float width, int lines) => Assert.Equal(lines, Write(text, new Vector2(width, 200)).LineCount);

    [Fact]
    public void AWordOfSeveralScriptsIsSetThoughNoFontHasAllOfThem() => Assert.True(Write("ᄀԱᄀ", new Vector2(300, 40)).LetterAt(2).X > 0);

    [Fact]
    public void MarkupTakesNoRoomAndAnIconIsOneLetter()
    {
        // Index 4 is the 3 in both texts. An unknown tag is shown as written: its closing bracket,
        // index 15, takes a place after the last letter.
        Label plain = Write("Hit 3", new Vector2(300, 40)), marked = Write("Hit [gold]3[/]", new Vector2(300, 40)), unknown = Write("[no such colour]", new Vector2(900, 40));
        Assert.Equal(plain.LetterAt(4), marked.LetterAt(4));
        Assert.True(Write("[:coin] 5", new Vector2(300, 40)).LetterAt(0).X < marked.LetterAt(4).X);
        Assert.True(unknown.LetterAt(15).X > unknown.LetterAt(14).X);
    }

    [Fact]
    public void HeadingsTurnIntoCapitalsButTheirMarkupStays()
    {
        // Index 5 is the 3 behind the word, so its position shows how wide the word before it was
        // set.
        Label heading = Write("[gold]Hunt[/] 3", new Vector2(300, 60)), capitals = Write("HUNT 3", new Vector2(300, 60)), title = Write("Hunt 3", new Vector2(300, 60));
        (heading.Style, capitals.Style, title.Style) = ("heading", "heading", "title");
        Assert.Equal(capitals.LetterAt(5), heading.LetterAt(5));
        Assert.NotEqual(title.LetterAt(5), heading.LetterAt(5));
    }

    [Fact]
    public void AFittingTextStaysInsideItsRectangle()
    {
        Vector2 room = new(90, 30);
        Label label = Write("Congratulations", room, fit: true);
        // Positions count from the middle, so the right edge lies at 45. The lower bound of 20
        // catches a text that was shrunk far too much.
        Assert.InRange(label.LetterAt(14).X, 20, room.X / 2 + 0.6f);
        Assert.Equal(1, label.LineCount);
        Label paragraph = Write("A long text that has room for several lines when it is set small enough", new Vector2(160, 90), fit: true);
        Assert.InRange(paragraph.LineCount, 3, 6);
        Assert.InRange(paragraph.LetterAt(60).Y, -45, 0);
    }

    /// <summary>
    /// Digits that follow a Latin letter or a colon, stand behind a decimal point or already have
    /// commas stay as they are; Chinese characters beside a number don't prevent grouping.
    /// </summary>
    [Theory]
    [InlineData("999", "999"), InlineData("12450", "12,450"), InlineData("-2147483648", "-2,147,483,648"), InlineData("0/1040", "0/1,040"), InlineData("+[gold]2500[/] x1000", "+2,500 x1,000")]
    [InlineData("1,234K", "1,234K"), InlineData("1234.5678", "1,234.5678"), InlineData("ID:12345678 Hunter2027", "ID:12345678 Hunter2027"), InlineData("获得1200金币", "获得1,200金币")]
    public void NumbersAreGroupedInThrees(string written, string read)
    {
        Markup markup = new();
        markup.Read(written);
        Assert.Equal(read, markup.Plain);
        markup.Read("-20,110.0 Hunter 2027", asTyped: true);
        Assert.Equal("-20,110.0 Hunter 2027", markup.Plain);
    }

    /// <summary>
    /// An x directly before digits stays small, unless a letter precedes it as in box3.
    /// </summary>
    [Theory]
    [InlineData("x640", "x640"), InlineData("max 3 [gold]x2[/]", "MAX 3 x2"), InlineData("box3", "BOX3")]
    public void TimesIsNoLetter(string written, string read)
    {
        Markup markup = new();
        markup.Read(written, capitals: true);
        Assert.Equal(read, markup.Plain);
    }

    [Fact]
    public void ANumberIsWrittenWithoutItsText()
    {
        Label label = Write("x", new Vector2(300, 40));
        // The smallest int has no positive counterpart, so code that merely negates it would fail
        // here.
        label.SetNumber(int.MinValue);
        Assert.Equal("-2147483648", label.Text);
    }

    [Fact]
    public void AChangedNumberMakesNoGarbage()
    {
        Label label = Write("", new Vector2(300, 40), fit: true);
        // The first round fills whatever is built once and kept, so the second measures only the
        // cost of a change.
        Show(0, 2000);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Show(2000, 4000);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        void Show(int from, int to)
        {
            for (int i = from; i < to; i++)
            {
                label.SetNumber(i * 7);
                world.Step();
                _ = label.LineCount;
            }
        }
    }
}
