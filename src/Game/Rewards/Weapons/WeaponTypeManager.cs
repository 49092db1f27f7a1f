namespace Windage.Rewards.Weapons;

/// <summary>Two tabs, for rifles and for shotguns, with the cards of the open one below. A tab's cards are made when it opens for the first time.</summary>
public sealed class WeaponTypeManager : Component
{
    private readonly Dictionary<WeaponType, List<BackpackItemUI>> typeList = [];
    private readonly Queue<BackpackItemUI> coming = [];
    private WeaponType? preType;

    [Child("Tabs/Rifles")] public Toggle btn_Riflt { get; set; } = null!;
    [Child("Tabs/Shotguns")] public Toggle btn_Shotgun { get; set; } = null!;
    [Child("List")] public ScrollView View { get; set; } = null!;
    [Child("List/Content")] public SceneObject content { get; set; } = null!;

    /// <summary>Copied for each weapon.</summary>
    [Hidden] public Template Card { get; set; } = null!;

    /// <summary>The weapon that its tab opens at; −1 for the one in use.</summary>
    [Hidden] public int First { get; set; } = -1;

    [Hidden] public IEnumerable<BackpackItemUI> Cards => typeList.Values.SelectMany(static cards => cards);

    public event Action<BackpackItemUI>? Selected;

    protected override void OnCreated()
    {
        btn_Riflt.Changed += isOn => Opens(isOn, OnChooseRiflt);
        btn_Shotgun.Changed += isOn => Opens(isOn, OnChooseShotGun);

        static void Opens(bool isOn, Action tab)
        {
            if (isOn)
                tab();
        }
    }

    public void OnChooseRiflt() => WeaponShopInit(WeaponType.Riflt);
    public void OnChooseShotGun() => WeaponShopInit(WeaponType.Shotgun);

    /// <summary>Opens the tab on which weapons of this type lie.</summary>
    public void WeaponShopInit(WeaponType type)
    {
        bool isShotgun = type.IsShotgun();
        if (!isShotgun && !type.IsRifle() && type != WeaponType.Sniper)
        {
            Log.Error($"can not found this type weapon {type}");
            return;
        }
        type = isShotgun ? WeaponType.Shotgun : WeaponType.Riflt;
        if (type == preType)
            return;
        SetDisable();
        preType = type;
        (isShotgun ? btn_Shotgun : btn_Riflt).SetSilently(true);
        if (typeList.TryGetValue(type, out List<BackpackItemUI>? cards))
            cards.ForEach(static card => card.Object.Active = true);
        else
            typeList.Add(type, MakeCards(isShotgun ? WeaponShowContrl.ShotGunShowOrder : WeaponShowContrl.rifleShowOrder));
        InitWeaponModel();
        coming.Clear();
        foreach (BackpackItemUI card in typeList[type])
        {
            card.Object.GetOrAdd<UiGroup>().Alpha = 0;
            coming.Enqueue(card);
        }
    }

    /// <summary>The cards of a tab come up one after another.</summary>
    protected override void Tick()
    {
        if (coming.TryDequeue(out BackpackItemUI? card))
            card.Object.Require<UiGroup>().Alpha = 1;
    }

    private List<BackpackItemUI> MakeCards(int[] order)
    {
        List<BackpackItemUI> cards = [];
        foreach (int id in order)
        {
            if (DataManager.Instance.csvData.GetWeaponByid(id) is not { } weapon)
                continue;
            BackpackItemUI card = Card.Instantiate(content).Require<BackpackItemUI>();
            card.InitializeData(weapon);
            card.Selected += one => Selected?.Invoke(one);
            cards.Add(card);
        }
        return cards;
    }

    private void SetDisable()
    {
        if (preType is { } type)
            typeList[type].ForEach(static card => card.Object.Active = false);
    }

    /// <summary>Without a weapon in use the tab opens at its first.</summary>
    private void InitWeaponModel()
    {
        List<BackpackItemUI> cards = typeList[preType!.Value];
        if (cards.Count == 0)
            return;
        BackpackItemUI shown = cards.Find(card => card.weaponItem.id == First) ?? cards.Find(static card => card.equipLogo.Active) ?? cards[0];
        Selected?.Invoke(shown);
        View.Show(shown.Object);
    }
}
