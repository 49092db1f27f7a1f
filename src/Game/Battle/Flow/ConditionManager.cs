using System.Text;

namespace Windage.Battle.Flow;

/// <summary>What is left of a clock: seconds, or a share. 1 when there is none.</summary>
public readonly record struct TimerStruct(bool hasTimer, float timer)
{
    public static readonly TimerStruct None = new(false, 1);
}

/// <summary>What a hunt asks for: kills, within a time, before the animals take alarm.</summary>
public sealed class ConditionManager : Singleton<ConditionManager>
{
    private const int PlaceText = 100100;

    private readonly string Template01 = Texts.GetLanguage(100001), Template02 = Texts.GetLanguage(100002);
    private KillConditionData[] killConditions = [];
    private bool isLost;
    private CallBackCountDown? timerCountDown, alertTimerCountDown, chargeCountDown;

    /// <summary>The level has conditions; otherwise its score decides.</summary>
    public bool isCanUse { get; private set; }
    public LevelConditionDefine row { get; private set; } = new();
    public string title { get; private set; } = "";
    public string describe { get; private set; } = "";

    /// <summary>Animals shot that the hunt didn't ask for.</summary>
    public int wrongKills { get; private set; }

    /// <summary>What was wrong with the last kill, until it has been told.</summary>
    private FailReason mistake;

    public bool IsOver => !isLost && GetKillConditions().All(static c => c.IsOver);

    /// <summary>The hunt has what it asked for.</summary>
    public bool IsWon => isCanUse && IsOver;

    /// <summary>Seconds until the level is over.</summary>
    public TimerStruct timer => timerCountDown is { } clock ? new(true, clock.timeLength - clock.passTime) : TimerStruct.None;

    /// <summary>The share that is left until the animals flee. Where misses cost calm, nothing else does.</summary>
    public TimerStruct alertTimer => alertTimerCountDown is { } clock ? new(true, 1 - clock.passTime / clock.timeLength) : TimerStruct.None;

    public KillConditionData[] GetKillConditions() => isCanUse ? killConditions : [];

    public void InitCondition(LevelConditionDefine? asked)
    {
        StopTimers();
        (isCanUse, row, isLost, wrongKills, mistake, describe) = (asked is not null, asked ?? new LevelConditionDefine(), false, 0, FailReason.None, "");
        if (!isCanUse)
            return;
        killConditions = [.. row.NumberList.Select((number, i) => new KillConditionData(number, row.TargetList[i], (Location)row.LocationList[i]))];
        title = Texts.GetLanguage(row.LevelTitle);
        describe = row.LevelInfo != 0 ? Texts.GetLanguage(row.LevelInfo) : GetDescribe();
    }

    /// <summary>The clocks start with the battle.</summary>
    public void CreatTimer()
    {
        StopTimers();
        if (row.TimeLimit > 0)
            TimerSystemManager.Instance.AddTimer(TimerSystemId.Normal, timerCountDown = new CallBackCountDown(row.TimeLimit, 1,
                static (string left) => BattleDataSource.Tell(UIMessageContent.UpdateLevelTimer, left),
                static () =>
                {
                    BattleDataSource.Instance.curPlayer?.mistakes.TimeIsUp();
                    // Whatever went wrong before, this is what ends it.
                    BattleDataSource.Instance.failReason = FailReason.None;
                    BattleDataSource.Instance.matchEnd?.Invoke();
                }));
        if (row.AlertTime > 0)
            alertTimerCountDown = new CallBackCountDown(row.AlertTime, 0.02f,
                static (float left) => BattleDataSource.Tell(UIMessageContent.UpdateAlertTimer, left),
                static () => BattleDataSource.Instance.isForcedEscape = true);
        if (alertTimerCountDown is not null && row.MissAlarm <= 0)
            TimerSystemManager.Instance.AddTimer(TimerSystemId.Alert_special, alertTimerCountDown);
        if (row.ChargeEvery > 0)
            AwaitCharge();
    }

    /// <summary>One comes for the player, and after a while the next.</summary>
    private void AwaitCharge() => TimerSystemManager.Instance.AddTimer(TimerSystemId.Alert_special, chargeCountDown = new CallBackCountDown(row.ChargeEvery, 0.1f, default(Action<float>), () =>
    {
        BattleDataSource.Instance.SendNearest();
        AwaitCharge();
    }));

    /// <summary>The battle is over, or another one begins.</summary>
    public void StopTimers()
    {
        if (timerCountDown is not null)
            TimerSystemManager.Instance.RemoveTimer(TimerSystemId.Normal, timerCountDown);
        if (alertTimerCountDown is not null)
            TimerSystemManager.Instance.RemoveTimer(TimerSystemId.Alert_special, alertTimerCountDown);
        if (chargeCountDown is not null)
            TimerSystemManager.Instance.RemoveTimer(TimerSystemId.Alert_special, chargeCountDown);
        timerCountDown = alertTimerCountDown = chargeCountDown = null;
    }

    /// <summary>A shot that hits nothing is heard all the same.</summary>
    public void Startle()
    {
        if (alertTimerCountDown is not { } calm || row.MissAlarm <= 0)
            return;
        calm.passTime += row.MissAlarm;
        BattleDataSource.Tell(UIMessageContent.UpdateAlertTimer, calm.timeLength - calm.passTime);
        if (calm.passTime >= calm.timeLength)
            BattleDataSource.Instance.isForcedEscape = true;
    }

    /// <summary>A hit there is worth a word: a hunt that wants the heart praises nothing else.</summary>
    public bool IsWanted(Location place)
    {
        foreach (KillConditionData condition in GetKillConditions())
            if (condition.location != Location.None && condition.location != place)
                return false;
        return true;
    }

    /// <summary>The hunt still asks for one of that kind; a battle that asks for none wants them all.</summary>
    public bool IsWanted(int targetType)
    {
        if (!isCanUse)
            return true;
        foreach (KillConditionData condition in GetKillConditions())
            if (!condition.IsOver && condition.Counts(targetType))
                return true;
        return false;
    }

    /// <summary>One of that kind has died, hit there. One kill may count for several conditions; one that counts for none was wrong.</summary>
    /// <param name="isForgiven">Nobody minds whether it is shot.</param>
    public void Kill(int targetType, Location location, bool isForgiven = false)
    {
        bool isRightKind = false, counts = false;
        foreach (KillConditionData condition in GetKillConditions())
        {
            if (!condition.Counts(targetType))
                continue;
            isRightKind = true;
            if (condition.location != Location.None && condition.location != location)
                continue;
            counts = true;
            condition.Tally();
            BattleDataSource.Tell(UIMessageContent.UpdateKillCondition);
        }
        if (!isCanUse || counts || isForgiven && !isRightKind)
            return;
        BattleDataSource.Instance.failReason = mistake = isRightKind ? FailReason.WrongPlace : FailReason.WrongKillTarget;
        wrongKills += isRightKind ? 0 : 1;
        isLost |= targetType == row.MustLive && targetType != 0;
    }

    /// <summary>Tells once what was wrong with the last kill, while the hunt goes on.</summary>
    public FailReason TakeMistake()
    {
        FailReason told = isLost ? FailReason.None : mistake;
        mistake = FailReason.None;
        return told;
    }

    /// <summary>Too few of some kind are left alive, or one that was to live is dead.</summary>
    public bool ConditionsInspect()
    {
        if (isLost)
            return true;
        List<TargetObject> all = TargetManager.Instance?.GetAllTargets() ?? [];
        foreach (KillConditionData condition in GetKillConditions())
        {
            int need = condition.number - condition.currentNumber;
            foreach (TargetObject target in all)
                if (need > 0 && !target.s_isDead && condition.Counts(target.m_targetData.Type))
                    need--;
            if (need > 0)
                return true;
        }
        return false;
    }

    public string GetDescribe()
    {
        StringBuilder text = new();
        if (row.TimeLimit > 0)
            text.AppendFormat(null, Template01, row.TimeLimit).Append(' ');
        KillConditionData[] conditions = GetKillConditions();
        for (int i = 0; i < conditions.Length; i++)
            text.Append(i > 0 ? "," : "").AppendFormat(null, Template02, GetLocationStr(conditions[i].location), conditions[i].number, GetTargetName(conditions[i].targetType));
        return text.ToString();
    }

    public static string GetLocationStr(Location location) =>
        location is Location.Heart or Location.Lung or Location.Head ? Texts.GetLanguage(PlaceText + (int)location) : "";

    public static string GetTargetName(int targetType) =>
        DataManager.Instance.csvData.GetTargetTypeByID(targetType) is { } row ? Texts.GetLanguage(row.name) : "";
}
