namespace Windage.Ui.Hud.Pieces;

/// <summary>Words and energy where a shot has hit several targets at once. They stay on the place while the view moves.</summary>
public sealed class FightFloatingWordContrl : Component, IFloatingWords
{
    private const float Rise = 0.4f, RiseBy = 60;

    /// <summary>Between them stands what the shot has brought, and how much it has hurt whom.</summary>
    private const float ScoreFoot = -135, ScoreTop = 300;

    /// <summary>Room for a word at the window's edge, and for the bars above it, even when it has risen.</summary>
    private static readonly Vector2 Edge = new(130, 250);

    private static readonly Vector3 Above = new(0, 1, 0);

    private readonly List<SceneObject> comboItemList = [];

    [Names<Template>] public Template combo { get; set; } = null!;
    [Names<Template>] public Template energon { get; set; } = null!;
    [Names<Template>] public Template score { get; set; } = null!;

    [Names<Template>] public Template targetLogo { get; set; } = null!;

    protected override void OnCreated()
    {
        BattleLinks.Instance.ShowScoreText = ShowScore;
        BattleLinks.Instance.ShowDamageText = CreatFloatText;
    }

    private void CreatFloatText(ShootResult sr, ShootData data, TargetObject target)
    {
        if (!Object || Items.Take("DamageText", "UnPack/Dungeon/DamageText", Object) is not { } made)
            return;
        Vector3 place = sr.hitRealPos;
        float distance = BattleDataSource.Instance.seenThrough is { } eye ? Vector3.Distance(eye.Object.Position, place) : 0;
        made.Require<FloatDamageText>().Init(sr, data, place, distance, () => Items.GiveBack(made));
    }

    /// <summary>Gold or diamonds that a target has paid.</summary>
    public void FloatingWords(Currency currency, TargetObject target)
    {
        if (Items.Take("TextItem", "UnPack/TextItem", Object) is not { } item)
            return;
        item.Require<TextItem>().SetItemInfo(currency);
        PalyFloatAni(item, AboveOf(target), () => Items.GiveBack(item));
    }

    private static Vector3 AboveOf(TargetObject target) =>
        (target.m_transArrowRoot ? target.m_transArrowRoot : target.ModelCenter ? target.ModelCenter : target.m_objShape).Position;

    private void ShowScore(string text, Vector3 point)
    {
        if (!Object)
            return;
        SceneObject made = score.Instantiate(Object);
        made["Text"].Require<Label>().Text = text;
        Follow(made, point, () => Tween.MoveLocal(made, made.LocalPosition + new Vector3(0, RiseBy, 0), Rise).Done(made.Destroy));
    }

    public void FloatingWordsWithCombo(Vector3 hitPos)
    {
        SceneObject word = comboItemList.Count > 0 ? comboItemList[^1] : combo.Instantiate(Object);
        comboItemList.Remove(word);
        PalyFloatAni(word, hitPos + Above, () =>
        {
            word.Active = false;
            comboItemList.Add(word);
        });
    }

    /// <summary>Stands over the place, then rises from it.</summary>
    private static void PalyFloatAni(SceneObject word, Vector3 point, Action done) => Follow(word, point, () =>
    {
        float from = word.LocalPosition.Y;
        Tween.Value(0, RiseBy, Rise, up => word.LocalPosition = PlaceOfWord(word, point) with { Y = from + up }, word).Done(done);
    }, isWord: true);

    /// <summary>One for each combo, until the crown's slots are full.</summary>
    public void FloatingEnergon(ShootView view, Vector3 hitPos)
    {
        int combo = view.mMediator.CurPlayer.combo, wanted = DataManager.Instance.csvData.GetLevelByID(view.mMediator.CurPlayer.choosenFieldID)?.crownPower ?? 0;
        if (view.scoreView is not ScoreInfo { crownAccessInfo: { } crown } || wanted < combo || crown.energyCount >= combo)
            return;
        SceneObject icon = energon.Instantiate(Object);
        Follow(icon, hitPos + Above, () => crown.PlayFlyAnimation(icon));
    }

    /// <summary>A crown target was hit: its mark flies to the crown. It starts where the turned view shows the target.</summary>
    public void FloatingTargetLogo(ShootView view, Vector3 hitPos)
    {
        if (view is not { scoreView: ScoreInfo { crownAccessInfo: { } crown }, shooter: { } shooter })
            return;
        SceneObject logo = targetLogo.Instantiate(Object);
        Follow(logo, LogoPlace(shooter.Object.LocalEuler, Vector3.Distance(shooter.Object.Position, hitPos), hitPos), () => crown.PlayFlyTargetLogoAni(logo));
    }

    public static Vector3 LogoPlace(Vector3 turn, float distance, Vector3 hitPos)
    {
        const float Down = 22, Side = 15, Near = 30;
        float pitch = turn.X > Down ? turn.X - 360 : turn.X, yaw = turn.Y > Side ? turn.Y - 360 : turn.Y, away = Math.Max(distance, Near) / Near;
        float up = pitch > 0 ? pitch / Side * -5 : -pitch / Down * 13;
        return hitPos + new Vector3(yaw / Side * 9, up, 0) * away;
    }

    /// <summary>Shows it at the place for as long as its clip lasts.</summary>
    private static void Follow(SceneObject thing, Vector3 point, Action done, bool isWord = false)
    {
        thing.Active = true;
        thing.LocalPosition = At();
        Tween.Value(0, 1, BattleDataSource.AnimationPlay(thing.Get<ClipPlayer>()), _ => thing.LocalPosition = At(), thing).Done(done);

        Vector3 At() => isWord ? PlaceOfWord(thing, point) : Place(point);
    }

    /// <summary>Clear of the score, and whole. A hunt tells below it where the shot has struck.</summary>
    private static Vector3 PlaceOfWord(SceneObject word, Vector3 point)
    {
        Vector3 place = Place(point);
        Vector2 room = Vector2.Max((word.Parent?.Rect?.Size ?? default) / 2 - Edge, Vector2.Zero);
        float free = GlobalDataSource.Instance.gameType == GameType.Animal ? ScoreTop : ScoreFoot;
        float height = place.Y is > ScoreFoot and < ScoreTop ? free : place.Y;
        return new Vector3(Math.Clamp(place.X, -room.X, room.X), Math.Clamp(height, -room.Y, room.Y), place.Z);
    }

    private static Vector3 Place(Vector3 point) => BattleDataSource.Instance.PlaceOnPanels(point);
}
