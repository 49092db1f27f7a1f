namespace Windage.Ui.Hud.Pieces;

/// <summary>The guide speaks to a new player, letter by letter. Nobody can aim until he has been heard.</summary>
public sealed class UIGuidePanel : Component, IGuidePanel
{
    private const string Enter = "Guide_Animation", Figure = "Prefabs/Obstacle/Woman_Warrior 1";
    private const int FirstWords = 1, WordsOfTheCrown = 3;

    /// <summary>Letters a second.</summary>
    private const float Speed = 20;

    private ShootView view = null!;

    /// <summary>The guide herself, where the content has a figure for her.</summary>
    private SceneObject? go;
    private Action? OnCloseGuidePanel;
    private int wordOrder;
    private float Timer;
    private bool isFinish;

    /// <summary>What he says in each step, parted by "|".</summary>
    [Said] public string MWords { get; set; } = "";
    public ClipPlayer mAni { get; set; } = null!;
    [Child("Bubble/words")] public Label words { get; set; } = null!;
    [Child("Bubble/btnClose")] public Button btnClose { get; set; } = null!;
    [Child("Bubble/goFingerGuide")] public SceneObject goFingerGuide { get; set; } = null!;

    /// <summary>Follows the words about the crown, and flies to where it is seen in the battle.</summary>
    [Child] public SceneObject heart { get; set; } = null!;

    protected override void OnCreated() => btnClose.Clicked += OnClose;

    public void OnInit(int wordOrder, ShootView view, Action? done)
    {
        DragProcessor.IsActivated = false;
        (this.view, this.wordOrder, OnCloseGuidePanel) = (view, wordOrder, done);
        go = Resources.Find<Template>(Figure)?.Instantiate();
        if (go)
            Messages.Send(go, "SetModelState", wordOrder);
        string[] steps = MWords.Split('|');
        (words.Text, words.Shown) = (steps[Math.Clamp(wordOrder, 1, steps.Length) - 1].Trim(), 0);
        btnClose.Object.Active = goFingerGuide.Active = heart.Active = false;
        mAni.Play(Enter);
        Timer = -mAni.Length(Enter);
    }

    protected override void Tick()
    {
        if (isFinish)
            return;
        bool isFirst = Timer <= 0;
        Timer += Time.Delta;
        if (Timer <= 0)
            return;
        if (isFirst)
            SoundManager.Instance.Play(GlobalConstans.SE_TYPEWRITEING, loop: true);
        words.Shown = (int)(Timer * Speed);
        if (words.Shown >= words.Text.Length)
            Finish();
    }

    private void Finish()
    {
        isFinish = true;
        words.Shown = -1;
        SoundManager.Instance.Stop(GlobalConstans.SE_TYPEWRITEING);
        btnClose.Object.Active = goFingerGuide.Active = true;
        if (wordOrder != WordsOfTheCrown)
            return;
        heart.Position = GetPosAtText(words, words.Text.Length - 1, heart.Rect!.Size.X * 0.8f);
        heart.Active = true;
    }

    /// <summary>In the world, so far to the right of the letter.</summary>
    private static Vector3 GetPosAtText(Label text, int charIndex, float aside)
    {
        Vector2 letter = text.LetterAt(charIndex);
        return text.Object.ToWorld(new Vector3(letter.X + aside, letter.Y, 0));
    }

    private void OnClose()
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        btnClose.Object.Active = false;
        // The first words are followed by others, which are the ones to remember.
        if (wordOrder != FirstWords)
        {
            Player.instance.SetGuideInfo(view.mMediator.CurPlayer.choosenFieldID);
            DragProcessor.IsActivated = true;
        }
        if (wordOrder == WordsOfTheCrown && view.scoreView is ScoreInfo { crownAccessInfo: { } crown })
            DoFlyHeartAni(crown.crownPlace);
        else
            OnComplete();
    }

    private void DoFlyHeartAni(SceneObject heartPos)
    {
        heart.LocalScale = Vector3.Zero;
        SoundManager.Instance.Play(GlobalConstans.SE_RESULT_TROPHY);
        Tween.Scale(heart, new Vector3(1.3f), 0.3f).Done(() => Tween.Move(heart, heartPos.Position, 0.5f).After(0.2f).Done(() =>
        {
            SoundManager.Instance.Play(GlobalConstans.SE_BINGOBOARD);
            Tween.Scale(heart, Vector3.One, 0.2f).Done(OnComplete);
        }));
    }

    private void OnComplete()
    {
        Object.Active = false;
        OnCloseGuidePanel?.Invoke();
    }

    protected override void OnDisabled()
    {
        SoundManager.Instance.Stop(GlobalConstans.SE_TYPEWRITEING);
        if (go)
            go.Destroy();
    }

    /// <summary>Called by the clip.</summary>
    public void AnimationEvent(string sound) => SoundManager.Instance.Play(sound);
}
