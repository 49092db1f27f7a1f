using System.Text.Json;

namespace Windage.Services.Http;

/// <summary>The file htn.bin: the running numbers of signed requests, one for each action.</summary>
public sealed class HttpData_Completeness : DataObject, IGameState
{
    public const int MAX_NO = 9999;

    private readonly Dictionary<int, int> numbers = [];

    public HttpData_Completeness()
    {
        LocalIOManager.getInstance().ReadFromLocalFileSystem(this, AES_ENCRYPT);
        GamePlayFSM.Instance.registerStateReceiver(this);
    }

    /// <summary>Those of this player.</summary>
    public static HttpData_Completeness Instance => World.Current.Shared<HttpData_Completeness>();

    public override Relevant KindOfRelevant => Relevant.AccountRelevant;
    public override string localFileName => "htn.bin";

    public int getHttpRequestNo(int act)
    {
        numbers.TryAdd(act, 1);
        return numbers[act];
    }

    /// <summary>After 9998 comes 0.</summary>
    public void incHttpRequestNo(int act) => numbers[act] = numbers.TryGetValue(act, out int no) ? (no + 1) % MAX_NO : 1;

    public void save() => LocalIOManager.getInstance().WriteToLocalFileSystem(this, AES_ENCRYPT);

    /// <summary>Another account counts from the beginning. The file stays as it is until the next number is saved.</summary>
    public void OnUnregister(StateParam<GameState> param) => numbers.Clear();

    public override void Write(Utf8JsonWriter json)
    {
        json.WriteStartObject();
        json.WriteStartArray("httpNo");
        foreach (var (act, no) in numbers)
        {
            json.WriteStartObject();
            json.WriteNumber("no", no);
            json.WriteNumber("act", act);
            json.WriteEndObject();
        }
        json.WriteEndArray();
        json.WriteEndObject();
    }

    public override void Read(JsonElement json)
    {
        foreach (JsonElement entry in json.GetProperty("httpNo").EnumerateArray())
            numbers[entry.GetProperty("act").GetInt32()] = entry.GetProperty("no").GetInt32();
    }
}
