namespace Windage.Ui.Hud;

/// <summary>What a hunt asks for, as pictures with counts: one for each kind of animal, or one for the part of the body that is to be hit.</summary>
public sealed class KillIcons(SceneObject heads, SceneObject organs)
{
    private readonly List<AnimalHeadIconData_UI> animalHeadIconData_UI = [];
    private AnimalOrganIconData_UI? animalOrganIconData_UI;

    public void InitHeadIcons()
    {
        Clear();
        KillConditionData[] conditions = BattleDataSource.Instance.killConditions;
        if (conditions is [{ location: not Location.None } first, ..])
        {
            if (Items.Take(UITag.AnimalOrganIcon, organs) is not { } made)
                return;
            animalOrganIconData_UI = new AnimalOrganIconData_UI(made);
            animalOrganIconData_UI.InitData(first.location);
        }
        else
        {
            foreach (KillConditionData condition in conditions)
            {
                if (Items.Take(UITag.AnimalHeadIcon, heads) is not { } made)
                    return;
                AnimalHeadIconData_UI icon = new(made);
                icon.InitData(Items.Icon(DataManager.Instance.csvData.GetTargetTypeByID(condition.targetType)?.icon));
                animalHeadIconData_UI.Add(icon);
            }
        }
        Update();
        // The tick comes with the last shot, which has enough to do.
        heads.Rect!.FetchPictures();
        organs.Rect!.FetchPictures();
    }

    public void Update()
    {
        BattleDataSource.Instance.GetKillCount(out int current, out int needed);
        animalOrganIconData_UI?.UpdateText(current, needed);
        KillConditionData[] conditions = BattleDataSource.Instance.killConditions;
        for (int i = 0; i < animalHeadIconData_UI.Count; i++)
            animalHeadIconData_UI[i].UpdateText(Math.Min(conditions[i].currentNumber, conditions[i].number), conditions[i].number);
    }

    public void Clear()
    {
        foreach (AnimalHeadIconData_UI icon in animalHeadIconData_UI)
            Items.GiveBack(icon.root);
        animalHeadIconData_UI.Clear();
        Items.GiveBack(animalOrganIconData_UI?.root);
        animalOrganIconData_UI = null;
    }
}
