/*
 * Checks that GMS hands unsent events back in the order they were pushed, each once, and how it
 * reads the reply to a sign-up.
 */
namespace Windage.Tests.Monetisation;

/// <summary>What waits to be sent to the game's own server, and what is made of its answers.</summary>
public sealed class ServerTests : GameTest
{
    [Fact]
    public void EventsThatDidNotArriveAreSentAgainInTheirOrderAndWhole()
    {
        GMS.PushResendEvt(new GMSEvent("", "", 2, "1", 3, "a&b=c", 100));
        GMS.PushResendEvt(new GMSEvent("", "", 2, "1", 4, "", 200));

        Assert.True(GMS.TryPopResendEvt(out GMSEvent? first));
        Assert.Equal((100, 3, "a&b=c", GMS.UID), (first.addtime, first.evt_code, first.evt_data, first.uid));
        // The & and = inside the data must be escaped, or they would split it into further query
        // fields.
        Assert.Contains("&ed=a%26b%3Dc&ts=100&", first.ToQuery());
        Assert.True(GMS.TryPopResendEvt(out GMSEvent? second) && second.evt_code == 4);
        Assert.False(GMS.TryPopResendEvt(out _));
    }

    /// <summary>
    /// Case does not matter in ok, and what follows the bar is the source; without one UNKNOW is
    /// stored. Another reply leaves the sign-up undone and stores no source.
    /// </summary>
    [Theory]
    [InlineData("ok|organic", true, "organic"), InlineData("OK", true, "UNKNOW"), InlineData("no route to host", false, "")]
    public void ASignUpTellsWhereThePlayerCameFrom(string reply, bool done, string source)
    {
        Assert.Equal(done, GMS.TakeSignup(reply));
        Assert.Equal((done, source), (GMS.SignupSuccess, Preferences.GetText("ATTRIBUTION")));
    }
}
