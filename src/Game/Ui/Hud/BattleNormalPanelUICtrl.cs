/*
 * Moves the score line, uncovers the stars and lights the crown of a battle panel, from the scores
 * held in BattleDataSource. Init finds the parts, and OnEnter takes the star scores and puts
 * everything in place at once. After that an UpdateBattleScore message makes SetScoreAni set a
 * target, and Tick moves the line towards it, uncovering stars on the way; at the target SetScore
 * and SetStar settle the exact state. After the battle, settlementBullet leads to CountBullets,
 * whose arriving bullets raise the score through BulleCallBack until AllBulletAnimalEndCallBack
 * ends the match.
 */
using Windage.Ui.Hud.Pieces;

namespace Windage.Ui.Hud;

/// <summary>The panel of classic levels: the score on its line to three stars and a crown.</summary>
[Panel(UITag.BattleNormal)]
public sealed class BattleNormalPanelUICtrl : BattlePanel
{
    /// <summary>
    /// The line covers s_lineAniSpeed times its whole distance in a second, so at 2 a ride takes
    /// about half a second, however long it is. SparkFrom is a share of the line.
    /// </summary>
    private const float s_fixedOffset = 12, s_lineAniSpeed = 2, SparkFrom = 0.1f;
    private const string LinePath = "parent/Line/Line (1)";

    /// <summary>Where the line begins and where the stars stand on it.</summary>
    private static readonly float[] s_startPosArray = [-290, -150, -70, 0];

    private readonly StarData[] s_starDataArray = new StarData[3];
    private Image s_crownImage = null!, s_lineImage = null!;
    private Label mScoreContent = null!;
    private UiRect s_lineEffectImage = null!;
    /// <summary>
    /// One score for each star and, as the fourth, the crown's. ProgressOf relies on them rising.
    /// </summary>
    private int[] scores = [];

    /// <summary>Bullets that fly count once they have arrived.</summary>
    private static int Score => Battle.currentScore - Battle.bulletScore;
    private bool s_isOpenLineAni;
    /// <summary>
    /// s_targetProgress is a share of the line from 0 to 1. s_changeValue is the distance at the
    /// moment the target was set, not what is still to go.
    /// </summary>
    private float s_targetProgress, s_changeValue;

    private bool HasCrownPoints => scores.Length > 3 && Score >= scores[3];

    /// <summary>A single score to reach is the last star's.</summary>
    private int FirstStar => scores.Length == 1 ? s_starDataArray.Length - 1 : 0;

    protected override string p_enterAnimationName => GlobalConstans.BattleNormalPanelAppearAni;
    protected override string p_exitAnimationName => GlobalConstans.BattleNormalPanelExitAni;
    protected override string MenuPath => "MenuBtn";
    protected override string BulletsPath => "parent/BulletPoint";
    protected override SceneObject BulletTarget => s_crownImage.Object;

    /// <summary>A star on the line, grey until the score has come so far.</summary>
    private sealed class StarData(SceneObject root)
    {
        private readonly Image mBg = root.Require<Image>();
        private readonly SceneObject mImg = root["Img"];
        private readonly Label mContent = root["Content"].Require<Label>();

        /// <summary>
        /// True while the star is still to be earned; Tick looks for it to find the next one to
        /// uncover.
        /// </summary>
        public bool isScoreMode { get; private set; }
        public SceneObject root { get; } = root;

        public void StarShow(bool isScoreMode)
        {
            this.isScoreMode = isScoreMode;
            mImg.Active = !isScoreMode;
            mBg.Enabled = isScoreMode;
        }

        public void SetContent(int score) => mContent.SetNumber(score);
    }

    public override void Init(SceneObject root)
    {
        SceneObject line = root[LinePath];
        // The crown has to be found before base.Init, which builds the bullet column and reads
        // BulletTarget, and with it s_crownImage.
        s_crownImage = line["Image (1)"].Require<Image>();
        base.Init(root);
        (s_lineImage, s_lineEffectImage) = (line["Line (2)"].Require<Image>(), line["Line (2)/effectImage"].Require<UiRect>());
        mScoreContent = s_crownImage.Object["Content"].Require<Label>();
        for (int i = 0; i < s_starDataArray.Length; i++)
            s_starDataArray[i] = new StarData(line[$"Star0{i + 1}"]);
    }

    protected override void MessageSet()
    {
        base.MessageSet();
        AddMessage(UIMessageContent.UpdateBattleScore, SetScoreAni);
    }

    protected override void OnEnter()
    {
        // Score leaves bulletScore out, so a value from before would lower everything set below.
        Battle.bulletScore = 0;
        scores = Battle.starScoreArray;
        for (int i = 0; i < s_starDataArray.Length; i++)
            s_starDataArray[i].root.Active = i >= FirstStar;
        SetScoreAni();
        // Puts the line straight on the target that SetScoreAni has just worked out, so these two
        // can't change places.
        SetScore();
        SetStar();
        base.OnEnter();
        Battle.settlementBullet = () =>
        {
            if (Battle.isLeaving)
                Battle.TellReason(CountBullets);
            else
                CountBullets();
        };
        ConditionManager.Instance.CreatTimer();
    }

    /// <summary>What came last is still seen.</summary>
    protected override void OnExit()
    {
        base.OnExit();
        Battle.bulletScore = 0;
        SetScore();
        SetStar();
    }

    /// <summary>Not any more once the player has left.</summary>
    private void CountBullets()
    {
        if (viewState == ViewState.Noraml)
            return;
        // With isOver a pistol's row gives way to the bullets that remain, as those are the ones
        // to fly.
        ShowBullets(isplayAnimation: false, isOver: true);
        s_bulletShowClass.PlayEndAnimation(AllBulletAnimalEndCallBack, BulleCallBack);
    }

    private void BulleCallBack(int count)
    {
        AnimationManager.Instance.SenAnimationPlayMessage(GlobalConstans.BattleNormalCrownAni);
        // Bullets that have arrived are no longer held back, so Score rises by their worth. This
        // must come before SetScoreAni, which reads Score. The last picture can bring a count
        // above 1, for bullets that had no picture.
        Battle.bulletScore = Math.Max(Battle.bulletScore - GlobalConstans.BulletValue * count, 0);
        SetScoreAni();
        SoundManager.Instance.Play(GlobalConstans.SE_GETCURRENCY);
    }

    private static void AllBulletAnimalEndCallBack() => Battle.matchEnd?.Invoke();

    // ---- the line

    /// <summary>Sends the line on its way to the present score.</summary>
    private void SetScoreAni()
    {
        s_targetProgress = ProgressOf(Math.Max(Score, 0));
        s_isOpenLineAni = true;
        // Measured from where the line is now, so a score that comes during a ride starts a new
        // one from there.
        s_changeValue = s_targetProgress - s_lineImage.Amount;
        s_lineEffectImage.Object.Active = s_targetProgress > SparkFrom;
        ShowNumber();
    }

    /// <summary>
    /// Each stretch between two stars has its own scale. With scores of 100, 200 and 400, a score
    /// of 150 is halfway along the second stretch: x is -110, between -150 and -70, which gives 180
    /// / 290 or about 0.62. From the third score on the line is full.
    /// </summary>
    private float ProgressOf(int score)
    {
        // The lone star stands at the line's end, so a plain share will do. The 1 keeps a score of
        // zero from becoming the divisor.
        if (scores.Length == 1)
            return Math.Clamp(score / (float)Math.Max(scores[0], 1), 0, 1);
        for (int k = 0; k < Math.Min(scores.Length, 3); k++)
        {
            if (score >= scores[k])
                continue;
            int lower = k == 0 ? 0 : scores[k - 1];
            float x = float.Lerp(s_startPosArray[k], s_startPosArray[k + 1], (float)(score - lower) / (scores[k] - lower));
            return (x - s_startPosArray[0]) / (s_startPosArray[3] - s_startPosArray[0]);
        }
        return 1;
    }

    private void SetScore()
    {
        ShowNumber();
        SetLine(s_targetProgress);
        s_crownImage.Sprite = Battle.crownSpriteArray[HasCrownPoints && !Battle.lacksEnergy ? 1 : 0];
    }

    /// <summary>Once it is enough for the crown, the bolts beside it tell whether something else is missing.</summary>
    private void ShowNumber()
    {
        mScoreContent.Text = $"{Score}/{scores.LastOrDefault()}";
        if (Battle.targetManager?.mediator?.view.scoreView is ScoreInfo { crownAccessInfo: { } access })
            access.IsEnergyMissed = HasCrownPoints && Battle.lacksEnergy;
    }

    private void SetLine(float progress)
    {
        s_lineImage.Amount = progress;
        s_lineEffectImage.Anchored = new Vector2(float.Lerp(s_startPosArray[0], s_startPosArray[3], progress) + s_fixedOffset, 0);
    }

    private void SetStar()
    {
        // With a single score i starts at 2, while its score is at index 0.
        for (int i = FirstStar; i < Math.Min(FirstStar + scores.Length, s_starDataArray.Length); i++)
        {
            s_starDataArray[i].StarShow(Score < scores[i - FirstStar]);
            s_starDataArray[i].SetContent(scores[i - FirstStar]);
        }
    }

    public override void Tick()
    {
        if (!s_isOpenLineAni)
            return;
        // Also true when the score has fallen: the line then jumps back instead of riding.
        // SetScore puts the line exactly on the target, which takes back what the last step went
        // too far.
        if (s_targetProgress <= s_lineImage.Amount)
        {
            s_isOpenLineAni = false;
            SetScore();
            SetStar();
            return;
        }
        SetLine(s_lineImage.Amount + s_changeValue * s_lineAniSpeed * Time.UnscaledDelta);
        // Stars are earned in order, so the first one still grey is tested and the break ends the
        // search. The second of two stars passed in one frame waits for the next Tick.
        for (int i = 0; i < s_starDataArray.Length; i++)
        {
            if (!s_starDataArray[i].isScoreMode)
                continue;
            if (s_lineEffectImage.Anchored.X >= s_startPosArray[i + 1] + s_fixedOffset)
                s_starDataArray[i].StarShow(false);
            break;
        }
    }
}
