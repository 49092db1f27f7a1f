using Windage.Engine.Audio;

namespace Windage.Battle.Creatures.Monsters;

/// <summary>What a monster can do beside walking: from its places of attack it throws things at the player, which can be shot in the air.</summary>
public sealed class SkillController : Component
{
    private readonly List<(SceneObject Effect, Tween End)> mEffects = [];
    private readonly HashSet<string> mSounds = [];
    private TargetObject? mMonster;
    private SkillObj? mCurSkill;
    private bool mUpdateCheck;
    private float mCoolTimeDelta;

    /// <summary>The target that it throws; none for a monster that only comes.</summary>
    public string Bullet { get; set; } = "";

    /// <summary>States of its animator; each throws once.</summary>
    public string[] Attacks { get; set; } = ["Attack_1"];

    /// <summary>Points of the player's hundred that it costs him, hits it takes in the air, and seconds that it flies.</summary>
    public int Damage { get; set; } = 34;
    public int Defence { get; set; } = 1;
    public float FlightTime { get; set; } = 2.6f;

    /// <summary>Seconds from a throw until it goes on.</summary>
    public float CoolTime { get; set; } = 1.6f;

    /// <summary>What it throws leaves this place.</summary>
    [Child("Model/hand", Optional = true)] public SceneObject? hand { get; set; }

    public bool IsLaunchSkill() => mCurSkill is not null;
    public bool IsLaunchingSkill() => mCurSkill is not null && mUpdateCheck;
    public bool IsMoveSkill() => false;
    public bool IsInvincible() => false;

    // Nothing that it does on its way in.
    public bool UseBeginSkill() => false;
    public bool UseEndSkill() => false;
    public bool UseExceptAttackSkill() => false;

    /// <summary>What it throws is made ready now, while the battle loads: the first throw must not stutter.</summary>
    public void Init(TargetObject obj)
    {
        mMonster = obj;
        if (Bullet.Length > 0)
            Resources.Find<Template>($"Prefabs/Targets/Animal/{Bullet}")?.Instantiate().DestroyNow();
    }

    /// <summary>False while it can do none.</summary>
    public bool UseAttackSkill(Vector3 playerPos)
    {
        if (mCurSkill is not null || Bullet.Length == 0 || mMonster is not { s_isDead: false, AnimCtrl: { } shown })
            return false;
        mCurSkill = new SkillObj { mPlayerPos = playerPos, mBaseDamage = Damage };
        (mUpdateCheck, mCoolTimeDelta) = (true, 0);
        shown.PlayAttack(World.Current.Dice.Pick(Attacks));
        SoundManager.Instance.Play(World.Current.Dice.Pick(Zombie.AttackSounds));
        return true;
    }

    protected override void Tick()
    {
        if (!mUpdateCheck || mMonster is not { s_isDead: false } monster || (mCoolTimeDelta += Time.Delta) < CoolTime)
            return;
        (mUpdateCheck, mCurSkill) = (false, null);
        monster.EnemyCtrl?.ResumePathfinding(play: true, 0);
    }

    /// <summary>What it throws is a target of the round like any other.</summary>
    public void EmitBullet()
    {
        if (mCurSkill is not { mCurLanuchNum: 0 } skill || mMonster is not { } monster)
            return;
        skill.mCurLanuchNum++;
        Vector3 from = (hand ? hand : Object).Position;
        int round = monster.mediator?.CurPlayer.curRound ?? 0;
        TargetDataDefine row = new()
        {
            ID = -monster.m_targetData.ID, ResourceName = Bullet, Type = 1, Attrib = (int)TargetAttribs.DeadNextRound, Life = Defence, fakeTarget = 1, SelfScale = "1,1,1", Rotation = "0,0,0",
            Position = FormattableString.Invariant($"{from.X},{from.Y},{from.Z}"),
        };
        if (monster.GetTargetMgr.LoadTree(monster, row, null, round, "", -1, 1, default) is not { aniPlayer: SkillBulletController bullet } target)
            return;
        monster.GetTargetMgr.PostProcessTargetReborn(target);
        target.Activate();
        bullet.BulletObj = new SkillBulletObj { bulletDamage = Damage, bulletDefanceList = [Defence], TargetPlayerPos = skill.mPlayerPos };
        skill.bulletCtrlList.Add(bullet);
        bullet.FlyBullet(Damage, FlightTime);
    }

    // ---- effects that end with it

    public void PlaySkillEffect(string effectName) => PlayAttackEffect(effectName, hand ? hand : Object, 0);

    public void PlaySkillSound([Names<AudioClip>] string soundName)
    {
        mSounds.Add(soundName);
        SoundManager.Instance.Play(soundName);
    }

    public void PlayAttackEffect(string skillEffect, SceneObject effectAttach, float durtion)
    {
        if (skillEffect.Length == 0 || Resources.Find<Template>($"Prefabs/Effect/{skillEffect}") is not { } template)
            return;
        SceneObject made = template.Instantiate(effectAttach);
        mEffects.Add((made, Tween.Delay(MathF.Max(durtion, Utils.PlayParticles(made)), made.Destroy, made)));
    }

    /// <summary>The monster has died.</summary>
    public void DestroyAll()
    {
        (mCoolTimeDelta, mUpdateCheck, mCurSkill) = (0, false, null);
        foreach (var (effect, end) in mEffects)
        {
            end.Cancel();
            SceneUtils.SafeDestroy(effect);
        }
        mEffects.Clear();
        foreach (string sound in mSounds)
            SoundManager.Instance.Stop(sound);
        mSounds.Clear();
    }
}
