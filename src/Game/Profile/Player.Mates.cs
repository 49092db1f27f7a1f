namespace Windage.Profile;

/// <summary>What each talent helps with, by its row.</summary>
public enum Talent { Wind = 1, Scope, Range, Stamina, Gold }

// Companions with their equipment, and talents.
public sealed partial class Player
{
    public int CurMateSelect => info.CurMateSelect;
    public void SetCurMateSelect(int mateId) => Save(info.CurMateSelect = mateId);

    public MateState MateState(int mateId) => info.MateStates.GetValueOrDefault(mateId);
    public void SetMateState(int mateId, MateState mateState) => Save(info.MateStates[mateId] = mateState);

    public int GetEquipmentFragments(int equipmentId) => info.FragmentCollected.GetValueOrDefault(equipmentId);

    /// <summary>Fragments that the player has not seen yet.</summary>
    public int GetTempEquipmentFragments(int equipmentId) => info.TempFragments.GetValueOrDefault(equipmentId);

    public void AddEquipmentFragments(int equipmentId, int addCount)
    {
        if (Tables.GetMateEquipmentByID(equipmentId)?.maxFragmentCount is not { } most)
            return;
        info.FragmentCollected[equipmentId] = Math.Clamp(GetEquipmentFragments(equipmentId) + addCount, 0, most);
        info.TempFragments[equipmentId] = Math.Clamp(GetTempEquipmentFragments(equipmentId) + addCount, 0, most);
        SaveInfo();
    }

    public void ReleaseTempFragments(int equipmentId)
    {
        if (info.TempFragments.Remove(equipmentId))
            SaveInfo();
    }

    /// <summary>The companion that this piece completes, else -1.</summary>
    public int CollectAllEquipment(int equipmentId)
    {
        foreach (GameMateDefine mate in Tables.GameMate)
            if (mate.equipments.Contains(equipmentId))
                return mate.equipments.All(IsWhole) ? mate.ID : -1;
        return -1;

        bool IsWhole(int id) => Tables.GetMateEquipmentByID(id) is { } piece && GetEquipmentFragments(id) >= piece.maxFragmentCount;
    }

    /// <summary>The talent's level, 0 before it is drawn.</summary>
    public int GetTalentSkills(int talkentID) => info.TalentSkills.GetValueOrDefault(talkentID);
    public void AddTalentSkills(int talkentID) => Save(info.TalentSkills[talkentID] = GetTalentSkills(talkentID) + 1);

    /// <summary>What a talent adds now, as a share; nothing while talents are off.</summary>
    public float TalentBonus(Talent talent) =>
        ProfileLinks.Current.IsDungeonOpen() ? GetTalentSkills((int)talent) * (Tables.GetTalentByID((int)talent)?.increaseParam ?? 0) / 100f : 0;

    public int GetTalentPoint() => info.TalentPoint;

    public void SetTalentPoint(int point)
    {
        Save(info.TalentPoint = point);
        if (info.DrawTalentCount == 0 && Tables.GetTalentNumByID(1) is { } draw && point >= draw.costPoint)
            ProfileLinks.Current.TellTalentAffordable();
    }

    public int GetDrawTalentCount() => info.DrawTalentCount;

    /// <summary>The row of the next draw; none past the last.</summary>
    public TalentNumDefine? NextTalentDraw
    {
        get
        {
            int next = info.DrawTalentCount + 1;
            return Tables.TalentNum.FirstOrDefault(row => row.drawMinCount >= next && (row.drawMaxCount == 0 || row.drawMaxCount > next));
        }
    }

    public void AddDrawTalentCount() => Save(info.DrawTalentCount++);
}
