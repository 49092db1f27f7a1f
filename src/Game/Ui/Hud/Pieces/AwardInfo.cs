/*
 * Pays out a level's entry award, once in this component's life. CheckCurrAward looks up the row's
 * ID in Global.awardDic, picks the kind by the row's constraint and then by the level's weapon,
 * and gives Fly a picture, a target among the view's points and the call that applies the value.
 * Fly runs a chain of tweens and makes that call on arrival, so the award counts when the ball
 * gets there.
 */
namespace Windage.Ui.Hud.Pieces;

/// <summary>Hands out what the entry of the level has promised: seconds, bullets, or a wider spread. It flies to where it counts.</summary>
public sealed class AwardInfo : Component, IEntryAward
{
    private const float Before = 0.3f, Grow = 0.2f, Look = 0.9f, Shrink = 0.5f;

    private bool isGiven;

    /// <summary>The award on its way; it and its glow are seen only then.</summary>
    [Child] public SceneObject goBall { get; set; } = null!;
    [Child("goBall/awardLogo")] public Image awardLogo { get; set; } = null!;
    [Child("goBall/awardInfo")] public Label awardInfo { get; set; } = null!;

    public void CheckCurrAward(ChallengeDataDefine row)
    {
        Dictionary<int, int> promised = Global.awardDic;
        bool isDue = promised.TryGetValue(row.ID, out int value) && !isGiven;
        // Emptied even when nothing is due, so that a promise for one level can't be met in a
        // later one. The value has been read by then.
        promised.Clear();
        if (!isDue || Object.GetInParents<ShootView>() is not { points: { } points } view)
            return;
        isGiven = true;
        WeaponType type = (WeaponType)(DataManager.Instance.csvData.GetLevelByID(row.ID)?.fittedWeapon ?? 0);
        if (row.ConstraintType == (int)Enum_ConstraintType.Time)
            Fly("clock", $"+{value}s", points["Score"], 0.5f, () => view.OnRewardTime(value));
        else if (type.IsRifle())
            Fly("bullet", $"+{value}", points["Bullets"], 0.7f, () => view.OnRewardBulltes(value));
        else if (type.IsShotgun())
            Fly("aim", $"+{value}%", points["Crosshair"], 0.2f, () => (view.rewardCtrl as RewardInfoContrl)?.AddEntryRange(value));
        else
            Log.Error($"level {row.ID} promises an award that its weapon has no use for");
    }

    /// <summary>
    /// With 0.5 seconds of flight the award arrives after about 1.9: 0.3 to wait, 0.2 to grow, 0.9
    /// to be read, and 0.5 on the way, while it shrinks to half.
    /// </summary>
    private void Fly([Names<Sprite>] string logo, string text, SceneObject target, float seconds, Action arrived)
    {
        (awardLogo.Sprite, awardInfo.Text) = (Items.Icon(logo), text);
        (goBall.Active, goBall.LocalScale) = (true, Vector3.Zero);
        Tween.Scale(goBall, Vector3.One, Grow).After(Before).Done(() =>
        {
            SoundManager.Instance.Play(GlobalConstans.SE_BINGOBOARD);
            Tween.Scale(goBall, new Vector3(Shrink), seconds).After(Look);
            Tween.Move(goBall, target.Position, seconds).After(Look).Done(() =>
            {
                arrived();
                SoundManager.Instance.Play(GlobalConstans.SE_RESULT_TROPHY);
                goBall.Active = false;
            });
        });
    }
}
