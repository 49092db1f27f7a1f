using Windage.Engine.Audio;
using Windage.Engine.Physics;

namespace Windage.Battle.Creatures.Monsters;

/// <summary>How one of the dead that walks through rooms takes hits: it yells, loses limbs, and flies to pieces in the end.</summary>
public sealed class ZombieBeAttackContrl : AnimationPlayer
{
    /// <summary>Seconds that it reels before it bursts, and after which no limb is left; from how far its head is looked at.</summary>
    private const float Reels = 0.8f, LimbsStay = 8, HeadSeen = 23;

    private const float Thrown = 13;

    /// <summary>As it bursts its head comes down in the middle, the limbs round it: units a second.</summary>
    private const float HeadUp = 15, LimbsUp = 9, LimbsOut = 1.5f;

    /// <summary>Units from the middle to where each limb begins.</summary>
    private const float Apart = 1.2f;

    /// <summary>In degrees; none lies quite where it should.</summary>
    private const float LooksUp = 30, Askew = 14;

    /// <summary>Where each falls, in degrees from the shot's way.</summary>
    private static readonly (string Bone, float Turn)[] Pieces = [("arm1.L", -152), ("arm1.R", 152), ("leg1.L", -38), ("leg1.R", 38)];

    private readonly int[] beAttackedCount = new int[(int)ColliderTag.Max];
    private float timer;
    private Ragdoll? ragdoll;
    private LooseLimbs? limbs;
    private SceneObject? head;

    /// <summary>Seconds between two yells.</summary>
    public float timeLimit { get; set; } = 5;
    [Names<AudioClip>] public string[] zombieYell { get; set; } = [];
    [Names<AudioClip>] public string explodeSound { get; set; } = "";

    /// <summary>Left behind where it burst.</summary>
    public Template? gas { get; set; }
    public Template? deathFx { get; set; }

    /// <summary>It reels before it bursts, and what flies off comes down.</summary>
    public override (float Seconds, float Distance) Spectacle => targetObj is { s_isDead: true } ? (2.4f, 34) : default;

    public override (SceneObject Thing, float Distance)? Remains => head ? (head, HeadSeen) : null;

    private bool IsBoss => targetObj is { mMonsterType: MonsterType.ZombieBoss };

    /// <summary>Hits after which a limb comes off.</summary>
    public int legAttackLimit => IsBoss ? 4 : 1;
    public int armAttackLimit => IsBoss ? 4 : 1;

    protected override void OnCreated()
    {
        (ragdoll, limbs) = (Object.GetInChildren<Ragdoll>(inactive: true), Object.GetInChildren<LooseLimbs>(inactive: true));
        timer = World.Current.Dice.Range(0, timeLimit + 3);
    }

    protected override void Tick()
    {
        if (targetObj is not { s_isDead: false } || (timer += Time.Delta) < timeLimit)
            return;
        timer = 0;
        if (zombieYell.Length > 0)
            SoundManager.Instance.Play(World.Current.Dice.Pick(zombieYell));
    }

    public override float hit(ShootResult sr, ShootData data, int life, Vector2 direction)
    {
        Global.CreateEffect("Prefabs/Effect/rot", sr.hitRealPos);
        SoundManager.Instance.Play(World.Current.Dice.Pick(Zombie.HitSounds));
        if (ragdoll)
            ragdoll.HitPart(sr.hitRealPos, sr.hitNormal * (IsBoss ? 0.7f : 1.4f));
        StaticAtkCount(sr);
        // A great one isn't stopped by a single bullet, but by one in the head.
        if (!IsBoss || sr.location == Location.Head)
            targetObj?.EnemyCtrl?.PauseMoving(0);
        return 0;
    }

    public void StaticAtkCount(ShootResult sr) => SetAttackCount(ColliderInfo.Of(sr.hitCollider), sr);

    private void SetAttackCount(ColliderTag tag, ShootResult sr)
    {
        if (tag == ColliderTag.Max)
            return;
        int count = ++beAttackedCount[(int)tag];
        if (tag is ColliderTag.ArmLeft or ColliderTag.ArmRight && count == armAttackLimit || tag is ColliderTag.LegLeft or ColliderTag.LegRight && count == legAttackLimit && targetObj is { s_isDead: true })
            AttackedDropDown(sr.hitCollider!.Object.Require<BoneMount>().Bone, sr.hitNormal);
    }

    public void AttackedDropDown(string bone, Vector3 way)
    {
        Dice dice = World.Current.Dice;
        Drop(bone, way * Thrown + new Vector3(dice.Range(-7f, 7), dice.Range(10f, 20), dice.Range(-7f, 7)), spin: 1);
    }

    private SceneObject? Drop(string bone, Vector3 speed, float spin)
    {
        Dice dice = World.Current.Dice;
        if (!limbs || limbs.Drop(bone, speed, spin * new Vector3(dice.Range(-500f, 500), dice.Range(-300f, 300), dice.Range(-500f, 500))) is not { } limb)
            return null;
        if (explodeSound.Length > 0)
            SoundManager.Instance.Play(explodeSound);
        limb.SetLayerDeep(Engine.Scene.Layers.Number("Fragment"));
        Global.CreateEffect("Prefabs/Effect/rot", limb.Position);
        Tween.Delay(LimbsStay, () => ClearAway(limb), limb);
        return limb;
    }

    /// <summary>Once nobody is left the camera looks at what lies there, and nothing of it may vanish.</summary>
    private void ClearAway(SceneObject limb)
    {
        if (targetObj is not { } monster || monster.GetTargetMgr.targets.Exists(static t => t is { isRealTarget: true, s_isDead: false }))
            limb.Destroy();
    }

    public override float death(ShootResult sr, ShootData data)
    {
        if (targetObj is not { } monster)
            return Reels;
        SoundManager.Instance.Play(World.Current.Dice.Pick(Zombie.DeathSounds));
        if (monster.hpManger is { } bar && bar)
            bar.OnDie();
        monster.EnemyCtrl?.OnDie();
        monster.SkillCtrl?.DestroyAll();
        monster.buffMgr?.DestroyAll();
        monster.blastTipCtrl?.OnExplode();
        MonsterDeadByType(sr, data, monster);
        Vector3 way = sr.hitNormal;
        int round = data.round;
        Tween.Delay(Reels * 0.9f, () => Explode(way, round), Object);
        return Reels;
    }

    /// <summary>What the last hit took rises from it as it goes down.</summary>
    private static void MonsterDeadByType(ShootResult sr, ShootData data, TargetObject monster)
    {
        data.hitDamage = monster.lastDamage;
        BattleLinks.Instance.ShowDamageText(sr, data, monster);
        monster.AnimCtrl?.PlayDeath();
    }

    /// <summary>A piece that flies off from beside the body's middle, and comes down as it is turned here.</summary>
    private SceneObject? Throw(string bone, Vector3 middle, Quaternion turn, Vector3 speed)
    {
        if (Drop(bone, speed, spin: 0) is not { } piece)
            return null;
        piece.SetPose(middle with { Y = piece.Position.Y }, turn);
        piece.Require<Body>().Frozen = Frozen.Turn;
        return piece;
    }

    /// <summary>All that hangs on it flies. The head looks up at whoever shot; the limbs point away from it, so that none lies on it.</summary>
    private void Explode(Vector3 way, int round)
    {
        Dice dice = World.Current.Dice;
        Vector3 middle = (targetObj?.ModelCenter ?? Object).Position;
        Quaternion shot = Angles.Look(Vector3.Normalize(way with { Y = 0 } + Vector3.UnitZ * 1e-3f));
        head = Throw("head", middle, shot * Angles.FromEuler(0, 180 + dice.Range(-Askew, Askew), 0) * Angles.FromEuler(-LooksUp, 0, 0), new Vector3(0, HeadUp, 0));
        foreach (var (bone, turn) in Pieces)
        {
            Quaternion outwards = shot * Angles.FromEuler(0, turn + dice.Range(-Askew, Askew), 0);
            Throw(bone, middle + Vector3.Transform(Vector3.UnitZ * Apart, outwards), outwards * Angles.FromEuler(90, 0, 0),
                Vector3.Transform(new Vector3(0, LimbsUp, dice.Range(0, LimbsOut)), outwards));
        }
        if (deathFx is not null)
            Utils.PlayEffect(deathFx, middle, 0);
        Utils.PlayEffectWithName("Prefabs/Effect/GoldExplodEffect", Object.Position, 0);
        // Where it was the last of them nobody is left to rouse, and what remains of it is to be seen.
        if (targetObj is { } monster && monster.GetTargetMgr.GetRemainEnemys(round) > 0 && gas?.Instantiate() is { } cloud)
        {
            cloud.Position = middle;
            cloud.Get<N2Controller>()?.InitData(monster.GetTargetMgr, 40, BuffManager.Haste, round);
        }
    }
}
