namespace Windage.Monetisation.Ads;

/// <summary>Machines that get no ads: those whose settings say "ads = off".</summary>
public static class Blacklist
{
    public static bool Has() => Settings.Text("ads") == "off";
}
