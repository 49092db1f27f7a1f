namespace Windage.Ui.Hud.Entry;

/// <summary>The rows that show what a level wishes of the weapon, one below the other.</summary>
public sealed class WeaponWishes(SceneObject parent)
{
    public const float RowHeight = 72;
    private const string Row = "NEW_Prefabs/challenge";

    private readonly List<WeaponChallengeUI_ItemUI> rows = [];

    /// <summary>The weapon falls short of one.</summary>
    public bool IsShort => rows.Exists(static row => row.state != WishState.None);

    public void InitItemData(ReadOnlySpan<AttributeShowData> wishes)
    {
        Clear();
        foreach (AttributeShowData wish in wishes)
        {
            if (Items.Take("challenge", Row, parent) is not { } made)
                return;
            WeaponChallengeUI_ItemUI row = new(made);
            row.InitData(wish.type);
            rows.Add(row);
        }
        UpdateItemData(wishes);
    }

    public void UpdateItemData(ReadOnlySpan<AttributeShowData> wishes)
    {
        for (int i = 0; i < rows.Count; i++)
            rows[i].Show(wishes[i]);
    }

    /// <summary>Judges a weapon that the player has yet to buy.</summary>
    public void ShowFor(WeaponDefine sold, ReadOnlySpan<AttributeShowData> wishes)
    {
        for (int i = 0; i < rows.Count; i++)
        {
            float has = AttributeInfo.LeastOf(sold, wishes[i].type);
            rows[i].Show(wishes[i] with { state = wishes[i].IsMetBy(has) ? WishState.None : WishState.RedWarn }, has);
        }
    }

    public void Clear()
    {
        foreach (WeaponChallengeUI_ItemUI row in rows)
            Items.GiveBack(row.root);
        rows.Clear();
    }
}
