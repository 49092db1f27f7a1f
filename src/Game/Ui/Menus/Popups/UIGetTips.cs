namespace Windage.Ui.Menus.Popups;

/// <summary>Shows what the player got, and lets each thing fly to the button behind which it lies from then on. Goes when all have landed.</summary>
public sealed class UIGetTips : Component
{
    private const string Clip = "MGetItemAni", Path = "UnPack/UIGetTips";
    private const float BulletFlight = 0.2f, BulletShrink = 0.1f, Flight = 0.6f, Shrink = 0.9f, WeaponFlight = 0.5f, WeaponShrink = 0.8f;

    /// <summary>Degrees a second.</summary>
    private const float Spin = 1200, WeaponSpin = 720;

    private readonly List<Vector2> slots = [];
    private int curindex, tempIndex = -1;

    /// <summary>Copied for each thing shown.</summary>
    [Child] public SceneObject goBulletItem { get; set; } = null!;
    [Child] public SceneObject goWeaponItem { get; set; } = null!;
    [Child] public SceneObject goMateItem { get; set; } = null!;
    [Child] public SceneObject goWeapon { get; set; } = null!;

    /// <summary>Where whole weapons fly.</summary>
    [Child] public UiRect weaponEndPos { get; set; } = null!;

    public int columnCount { get; set; } = 4;
    public float heightY { get; set; } = 280;
    public float spacingX { get; set; } = 150;
    public float spacingY { get; set; } = 100;

    /// <summary>It waits for so many.</summary>
    [Hidden] public int maxCount { get; set; }
    [Hidden] public Action? OnComplete { get; set; }

    /// <summary>For so many things, each of which the caller then shows. None when there is no such popup.</summary>
    public static UIGetTips? Open(int count)
    {
        if (Resources.Load<Template>(Path)?.Instantiate().Get<UIGetTips>() is not { } popup)
            return null;
        popup.maxCount = count;
        popup.InitPos(count);
        return popup;
    }

    /// <summary>Places for so many, in rows from the top; the first row stands in the middle.</summary>
    public void InitPos(int count)
    {
        float left = -spacingX * (Math.Min(count, columnCount) - 1) / 2;
        for (int i = 0; i < count; i++)
            slots.Add(new Vector2(left + spacingX * (i % columnCount), heightY - spacingY * (i / columnCount + 1)));
    }

    /// <param name="item">Other kinds than these four are not shown, and not waited for.</param>
    /// <param name="bullets">The places to fly to, by kind; on the screen, in pixels.</param>
    public void OnInIt(UIGetItem item, Vector2 bullets, Vector2 weapons, Vector2 mates, Vector2 levelItems)
    {
        if (item.type == GetItemType.Other)
        {
            maxCount--;
            return;
        }
        tempIndex++;
        switch (item.type)
        {
            case GetItemType.AddBullet:
                SceneObject shown = goBulletItem.Instantiate(Object);
                shown["Item/Count"].Require<Label>().Text = $"+{item.count}";
                Fly(shown, bullets, BulletFlight, () => Tween.Scale(shown, Vector3.Zero, BulletShrink).Done(() => Land(shown)));
                break;
            case GetItemType.AddMateEquipment:
                Fly(goMateItem, $"MateIcon/{DataManager.Instance.csvData.GetMateEquipmentByID(item.itemId)?.iconName}", mates);
                break;
            case GetItemType.AddWeaponEquipment:
                Fly(goWeaponItem, $"Weapon/WeaponDiagram/{item.itemId}", weapons);
                break;
            case GetItemType.AddLevelItem:
                Fly(goMateItem, LevelItemManager.GetLevelItemsByID(item.itemId).itemIcon ?? "", levelItems);
                break;
        }
    }

    public void OnInitWeapon(UIGetItem item)
    {
        tempIndex++;
        SceneObject shown = Show(goWeapon, $"Weapon/WeaponDiagram/{item.itemId}");
        shown["Item/Count"].Require<Label>().Text = "10";
        Fly(shown, weaponEndPos.ScreenPoint, WeaponFlight, () => Land(shown), WeaponSpin, WeaponShrink);
    }

    private void Fly(SceneObject template, [Names<Sprite>] string icon, Vector2 place)
    {
        SceneObject shown = Show(template, icon);
        Fly(shown, place, Flight, () => Land(shown), Spin, Shrink);
    }

    private SceneObject Show(SceneObject template, [Names<Sprite>] string icon)
    {
        SceneObject shown = template.Instantiate(Object);
        shown["Item/Icon"].Require<Image>().Sprite = Resources.Load<Sprite>(icon);
        if (tempIndex < slots.Count)
            shown.Rect!.Anchored = slots[tempIndex];
        return shown;
    }

    /// <summary>Once its clip is over.</summary>
    private void Fly(SceneObject shown, Vector2 place, float seconds, Action landed, float spin = 0, float shrink = 0)
    {
        shown.Active = true;
        if (curindex == 0)
            SoundManager.Instance.Play(GlobalConstans.SE_SCORE_SHOW);
        ClipPlayer clips = shown.Require<ClipPlayer>();
        clips.Play(Clip);
        Tween.Delay(clips.Length(Clip), () =>
        {
            Tween.MoveAnchored(shown, Object.Rect!.FromScreen(place), seconds).Done(() =>
            {
                if (curindex == 0)
                    SoundManager.Instance.Play("SE_RESULT_TROPHY");
                landed();
            });
            if (spin == 0)
                return;
            Tween.Turn(shown, new Vector3(0, 0, -spin * shrink), shrink);
            Tween.Scale(shown, Vector3.Zero, shrink);
        }, shown);
    }

    private void Land(SceneObject shown)
    {
        shown.Destroy();
        curindex++;
    }

    protected override void Tick()
    {
        if (curindex < Math.Max(maxCount, tempIndex + 1))
            return;
        OnComplete?.Invoke();
        UIManager.OnItemsGetComplete();
        Object.Destroy();
    }
}
