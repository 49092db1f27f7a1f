using System.Numerics;
using Windage.Engine.Animation;
using Windage.Engine.Assets;
using Windage.Engine.Ui;

namespace Windage.Ui.Hud.Pieces;

/// <summary>Words and energy where a shot has hit several targets at once. They stay on the place while the view moves.</summary>
public sealed class FightFloatingWordContrl : Component, IFloatingWords
{
    private const float Rise = 0.4f, RiseBy = 60;

    private static readonly Vector3 Above = new(0, 1, 0);

    private readonly List<SceneObject> comboItemList = [];

    [Names<Template>] public Template combo { get; set; } = null!;
    [Names<Template>] public Template energon { get; set; } = null!;
    [Names<Template>] public Template score { get; set; } = null!;

    protected override void OnCreated() => BattleLinks.Instance.ShowScoreText = ShowScore;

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
        Follow(word, hitPos + Above, () =>
        {
            float from = word.LocalPosition.Y;
            Tween.Value(0, RiseBy, Rise, up => word.LocalPosition = Place(hitPos + Above) with { Y = from + up }, word).Done(() =>
            {
                word.Active = false;
                comboItemList.Add(word);
            });
        });
    }

    /// <summary>One for each combo, until the crown's slots are full.</summary>
    public void FloatingEnergon(ShootView view, Vector3 hitPos)
    {
        int combo = view.mMediator.CurPlayer.combo, wanted = DataManager.Instance.csvData.GetLevelByID(view.mMediator.CurPlayer.choosenFieldID)?.crownPower ?? 0;
        if (view.scoreView is not ScoreInfo { crownAccessInfo: { } crown } || wanted < combo || crown.energyCount >= combo)
            return;
        SceneObject icon = energon.Instantiate(Object);
        Follow(icon, hitPos + Above, () => crown.PlayFlyAnimation(icon));
    }

    // Crown targets have no logo: what they did for the crown is told by the strip.
    public void FloatingTargetLogo(ShootView view, Vector3 hitPos) { }

    /// <summary>Shows it at the place for as long as its clip lasts.</summary>
    private void Follow(SceneObject thing, Vector3 point, Action done)
    {
        thing.Active = true;
        thing.LocalPosition = Place(point);
        Tween.Value(0, 1, BattleDataSource.AnimationPlay(thing.Get<ClipPlayer>()), _ => thing.LocalPosition = Place(point), thing).Done(done);
    }

    private static Vector3 Place(Vector3 point) => BattleDataSource.Instance.PlaceOnPanels(point);
}
