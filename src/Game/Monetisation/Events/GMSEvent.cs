namespace Windage.Monetisation.Events;

/// <summary>An event as the game's own server takes it.</summary>
public sealed record GMSEvent(string uid, string ad_id, int abtest_id, string game_ver, int evt_code, string evt_data, int addtime)
{
    /// <summary>A desktop.</summary>
    public const int pf = 0;
    public const int gms_ver = 1;

    public string ToQuery() =>
        $"?id={uid}&ad={ad_id}&pf={pf}&ab={abtest_id}&gv={Uri.EscapeDataString(game_ver)}&ec={evt_code}&ed={Uri.EscapeDataString(evt_data)}&ts={addtime}&gm={gms_ver}";
}
