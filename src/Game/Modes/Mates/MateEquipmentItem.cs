/*
 * Shows one piece of equipment, with a bar and a number while it is incomplete and a mark once it
 * is done. GameMatePanel calls OnInit with the count without unseen fragments, then
 * OnReceiveFragment when their icon lands. Each change of completeness is broadcast, so that
 * GameMateCtrl can dress the model to match.
 */
namespace Windage.Modes.Mates;

/// <summary>A piece of a companion's equipment: how much of it there is, and where new fragments land.</summary>
[Requires(typeof(Button))]
public sealed class MateEquipmentItem : Component
{
    private const float FillSeconds = 0.3f;

    private MateEquipmentDefine piece = null!;
    private Tween? filling;

    [Child] public Image Icon { get; set; } = null!;
    [Child] public SceneObject Progress { get; set; } = null!;
    [Child("Progress/Fill")] public Image Fill { get; set; } = null!;
    [Child("Progress/Value")] public Label Count { get; set; } = null!;
    [Child] public SceneObject Done { get; set; } = null!;

    /// <summary>What the player has seen arrive.</summary>
    [Hidden] public int curCount { get; private set; }

    protected override void OnCreated() => Require<Button>().Clicked += () => EventBus.Broadcast(EquipmentOriginInfo.SHOW_EQUIP_ORIGIN, piece.ID);

    public void OnInit(MateEquipmentDefine shown, int count, GameMateDefine mate)
    {
        // A bar still filling for the former piece would otherwise go on writing to this one.
        filling?.Cancel();
        (piece, curCount) = (shown, count);
        Icon.Sprite = Resources.Load<Sprite>($"MateIcon/{piece.iconName}");
        Fill.Amount = Share;
        ShowComplete(Player.instance.MateState(mate.ID) == MateState.MateOwn || GameMateCtrl.IsShownComplete(piece.ID));
    }

    private float Share => (float)curCount / piece.maxFragmentCount;

    private void ShowComplete(bool complete)
    {
        (Progress.Active, Done.Active) = (!complete, complete);
        Count.Text = $"{curCount}/{piece.maxFragmentCount}";
        EventBus.Broadcast(GameMateCtrl.Changed, piece.ID, complete);
    }

    public void OnReceiveFragment()
    {
        filling?.Cancel();
        // Has to read the unseen fragments before the next line releases them. With 10 needed, 4
        // and 3 give 7, while 9 and 3 stop at 10.
        curCount = Math.Clamp(curCount + Player.instance.GetTempEquipmentFragments(piece.ID), 0, piece.maxFragmentCount);
        Player.instance.ReleaseTempFragments(piece.ID);
        Count.Text = $"{curCount}/{piece.maxFragmentCount}";
        filling = Tween.Value(Fill.Amount, Share, FillSeconds, share => Fill.Amount = share, Object).Done(() =>
        {
            if (curCount < piece.maxFragmentCount)
                return;
            // Waits until the bar has filled. The model is told first, then the panel, which
            // checks whether this was the last piece missing.
            ShowComplete(complete: true);
            EventBus.Broadcast(GameMatePanel.SET_GAMEMATE_INFO);
        });
    }
}
