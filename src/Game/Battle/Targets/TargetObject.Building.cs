/*
 * Builds a target from its table row. GetTarget turns the resource name into a template path,
 * instantiates the model, then runs InitInfo, FindPlaces and SetUpClips, and for rows of Type -1
 * also PlaceBeforeShooter. That order matters: InitInfo fills the shape, the controllers and the
 * life that the later steps read, and FindPlaces finds the monster parts that decide whether a
 * life bar is made. Rounds, hits and effects later work on the fields, ring colliders and clip
 * players set up here.
 */
using System.Globalization;
using Windage.Engine.Navigation;

namespace Windage.Battle.Targets;

public sealed partial class TargetObject
{
    private const string ClipFolder = "Prefabs/AnimationClips/";
    /// <summary>
    /// Models that PathOf may swap for the mate the player has selected, while
    /// BattleLinks.AddGameMate is on.
    /// </summary>
    private static readonly string[] Companions = ["Woman_Warrior", "Mate_BunnyGirl", "Mate_Police", "Mate_Punk", "Mate_Sport"];

    /// <summary>Plays the row's event clip, which moves the target on its way.</summary>
    private ClipPlayer? eventClips;

    /// <summary>Plays the row's "hit" and "death".</summary>
    private ClipPlayer? hitDeathClips;

    /// <summary>Builds a target with its model; none, and a line in the log, when there is no such model.</summary>
    /// <param name="markable">The level's mark text.</param>
    /// <param name="routeID">The way that an animal goes; −1 for none.</param>
    /// <param name="userPosition">Where the player stands, whom life bars face.</param>
    public static TargetObject? GetTarget(TargetObject? father, TargetDataDefine row, SceneObject parent, string markable, TargetManager manager,
        int routeID, float hpCoefficient, Vector3 userPosition)
    {
        string path = PathOf(row);
        Log.Info($"path={path}");
        if (Resources.Load<Template>(path) is not { } template)
        {
            Log.Error($"target {row.ID} has no model: the template '{path}' is missing or broken");
            return null;
        }
        TargetObject made = new(manager, row) { FatherObj = father, m_objShape = template.Instantiate(parent) };
        made.InitInfo(routeID, hpCoefficient);
        made.FindPlaces();
        made.SetUpClips();
        // Needs isDistanceMark and m_shape from InitInfo, and replaces the position that InitInfo
        // gave.
        if (row.Type == -1)
            made.PlaceBeforeShooter(markable);
        // Optional controller, looked up by the row's ID alone; a row without such a resource gets
        // no Animator here.
        if (Resources.Exists<AnimatorController>($"{row.ID}"))
        {
            made.animator = made.m_objShape.GetOrAdd<Animator>();
            made.animator.Controller = Resources.Load<AnimatorController>($"{row.ID}");
            made.m_objShape.GetOrAdd<TargetBaseAnimatorManager>();
        }
        // Comes after FindPlaces because EnemyCtrl is only set there, by InitMonster.
        if (made.normalBehavior || made.EnemyCtrl)
            made.hpManger = LifebarManager.CreatLifebar(made, userPosition);
        return made;
    }

    /// <summary>"model#animator#kind" names a model with more for its behaviour.</summary>
    private static string PathOf(TargetDataDefine row)
    {
        string name = row.ResourceName;
        // Exactly three parts with a non-empty first one count: "Mate_Punk#walk#2" gives
        // "Mate_Punk", while "Mate_Punk#walk" is kept whole as the name. When no selected mate is
        // found, the row's own model stays.
        if (name.Split('#') is [{ Length: > 0 } model, _, _])
        {
            name = model;
            if (BattleLinks.Instance.AddGameMate && Companions.Contains(model)
                && DataManager.Instance.csvData.GetGameMateByID(Player.instance.CurMateSelect) is { } mate)
                name = mate.resourceName;
        }
        return row.Type == -1 ? $"Prefabs/Targets/Normal/{name}" : $"Prefabs/Targets/Animal/{name}";
    }

    private void InitInfo(int routeID, float hpCoefficient)
    {
        m_shape = m_objShape.GetOrAdd<TargetData>();
        m_shape.targetDataID = m_targetData.ID;
        m_shape.Gone += RemoveBusListeners;
        targetCtrl = m_objShape.Get<TargetController>();
        roleHaemalStrandCtrl = m_objShape.Get<RoleHaemalStrandCtrl>();
        normalBehavior = m_objShape.Get<NormalBehavior>();
        // The cast cuts the fraction off: Life 15 with coefficient 1.5 gives 22. FindPlaces hands
        // this number to the blood strand, so it must be set before.
        m_life = MaxLife = (int)(m_targetData.Life * hpCoefficient);
        // Compares for equality, so an attribute that mixes ExistAlways with others does not make
        // the target immortal.
        m_isImmortal = viewAttribute == TargetAttribs.ExistAlways;
        isDistanceMark = m_targetData.ResourceName.Contains("distancesign", StringComparison.OrdinalIgnoreCase);
        isRealTarget = m_targetData.fakeTarget == 0;
        if (m_objShape.Get<TargetRendererGather>() is { } gather)
            gather.targetObj = this;
        // Negative types use PosX, PosY, PosZ and one Scale for all axes, and leave before route,
        // weights and collider setup, even if the model has a NormalBehavior.
        if (m_targetData.Type < 0)
        {
            m_objShape.LocalPosition = new Vector3(m_targetData.PosX, m_targetData.PosY, m_targetData.PosZ);
            m_objShape.LocalScale = new Vector3(m_targetData.Scale);
            return;
        }
        m_objShape.SetPose(Utils.ToVector3(m_targetData.Position), Angles.FromEuler(Utils.ToVector3(m_targetData.Rotation)));
        m_objShape.LocalScale = Utils.ToVector3(m_targetData.SelfScale);
        if (normalBehavior)
        {
            normalBehavior.SetRoute(routeID);
            normalBehavior.SetHitWeight([new(1, (ushort)m_targetData.AttackWeight), new(2, (ushort)m_targetData.EscapeWeight)]);
            normalBehavior.SetReturnWeight(m_targetData.ReturnWeight);
            normalBehavior.SetMoveMultiplier(m_targetData.MoveSpeed);
            normalBehavior.BindingTargetObject(this);
            ReexaminationCollider();
        }
    }

    /// <summary>Where weak spots don't count yet, every zone counts once or is gone.</summary>
    private void ReexaminationCollider()
    {
        if (!targetCtrl || GlobalDataSource.Instance.HasVulnerability)
            return;
        List<TargetColliderEntity> zones = targetCtrl.colliders;
        // FindAll returns a new list, so removing from zones does not disturb this loop.
        foreach (TargetColliderEntity weak in zones.FindAll(static z => z.score > 1))
        {
            zones.Remove(weak);
            // The zone has left the list before Has is asked; a collider that the controller still
            // knows stays active and can be hit.
            if (!targetCtrl.Has(weak.collider))
                weak.collider.Object.Active = false;
        }
    }

    private void FindPlaces()
    {
        transCenter = m_shape!.center ? m_shape.center : m_objShape;
        ModelCenter = SceneUtils.FindChild(m_objShape, "modelCenter");
        FindArrowRoot("root");
        LoadEffects(m_shape);
        if (roleHaemalStrandCtrl)
            roleHaemalStrandCtrl.Init(m_life);
        if (targetCtrl)
        {
            if (mediator is { } battle)
                targetCtrl.OnAutoDestory = battle.OnTargetAutoDestory;
        }
        else
        {
            // Only models without a TargetController fill scoreColliders; for the others
            // getScoreIndex gives -1 and FindCollider asks the controller.
            FindRings();
        }
        aniPlayer = m_shape.aniPlayer;
        // Stands before the early return below, so that monsters without an aniPlayer are set up
        // too.
        InitMonster();
        if (!aniPlayer)
            return;
        aniPlayer.targetObj = this;
        if (aniPlayer is BirdAnimatorController bird)
            InitBirdInfo(bird);
        // Reads the same three parts as PathOf: "model#actions#3" loads the controller "actions"
        // and passes 3; a last part that is no whole number passes 0. An empty second part or
        // "none" keeps the model's own actions.
        if (aniPlayer is TargetExplodEffect person && m_targetData.ResourceName.Split('#') is [{ Length: > 0 }, var actions, var kind] && actions is not ("" or "none")
            && Resources.Exists<AnimatorController>(actions))
            person.SetTargetOverrideAnim(Resources.Load<AnimatorController>(actions), int.TryParse(kind, CultureInfo.InvariantCulture, out int repeats) ? repeats : 0);
    }

    private void InitBirdInfo(BirdAnimatorController bird)
    {
        bird.levelFlock = GetTargetMgr.Flock;
        if (DataManager.Instance.csvData.GetBirdInfoByID(m_targetData.BirdID) is { } info)
            bird.InitBird(info);
    }

    /// <summary>A model without hit zones has colliders called 1, 2, 3 …, from the middle out.</summary>
    private void FindRings()
    {
        // Overrides what InitInfo took from fakeTarget: here a child called "score" decides.
        isRealTarget = SceneUtils.FindChild(m_objShape, "score") is not null;
        IsBlockExplod = SceneUtils.FindChild(m_objShape, "blockExplod") is not null;
        // Distance marks register no rings, so getScoreIndex gives -1 for their colliders.
        if (isDistanceMark)
            return;
        foreach (Collider collider in m_objShape.GetAllInChildren<Collider>())
            if (int.TryParse(collider.Name, CultureInfo.InvariantCulture, out int ring))
            {
                // Off until ActivateCollider switches it on. The stored index starts at 0, so
                // collider "3" is kept as 2, and PlayEffects adds the 1 again to a hitScoreIndex.
                collider.Enabled = false;
                scoreColliders[collider] = ring - 1;
            }
    }

    private void SetUpClips()
    {
        waitsAfterHit = m_targetData.Hit.EndsWith("_wait", StringComparison.Ordinal);
        eventClips = findAnimationClip(m_shape!.EventNodeName, m_targetData.CtrlAniFileName, "");
        // Hit and death share one node and so one player, which is why the second result is
        // dropped. The aliases must equal the enum names, since PlayAnimation looks clips up by
        // state.ToString().
        hitDeathClips = findAnimationClip(m_shape.HitDeathNode, m_targetData.Hit, nameof(TargetObjAniState.hit));
        findAnimationClip(m_shape.HitDeathNode, m_targetData.Death, nameof(TargetObjAniState.death));
    }

    private ClipPlayer? findAnimationClip(SceneObject? node, string name, string alias)
    {
        if (!node)
            return null;
        ClipPlayer player = node.GetOrAdd<ClipPlayer>();
        player.Stop();
        // The player is returned even without a clip to add, so getCtrlAnimName can fall back to
        // the first clip the model brings along.
        if (CommonDefines.IsEmptyString(name) || Resources.Load<Template>(ClipFolder + name) is not { } clip)
            return player;
        // Without an alias "Bird@fly" is added as "fly"; getCtrlAnimName shortens names the same
        // way, and the two must agree for the clip to be found.
        player.Add(alias.Length > 0 ? alias : LastWord(name), clip);
        if (alias.Length == 0 && viewAttribute == TargetAttribs.AutoPlay)
            player.Play(LastWord(name));
        return player;
    }

    /// <summary>Seconds of a clip that rows may name; 0 for one that there is not.</summary>
    public static float GetAnimDuration(string clip) =>
        Resources.Load<Template>(ClipFolder + clip) is { } known ? ClipPlayer.Length(known) : 0;

    /// <summary>Names of clips may begin with those of their model and file.</summary>
    private static string LastWord(string clip) => clip[(clip.LastIndexOfAny(['@', '#']) + 1)..];

    /// <summary>Rings stand where the row says, seen from the shooter, farther away the narrower he sees; they hide until their round.</summary>
    private void PlaceBeforeShooter(string markable)
    {
        // Hidden first, so a row without a usable place stays hidden after the error.
        m_objShape.Active = false;
        float[] at = m_targetData.TargetPos, turn = m_targetData.TargetRot;
        if (at.Length < 3 || turn.Length < 3)
        {
            Log.Error($"target {m_targetData.ID} stands before the shooter, but TargetPos and TargetRot don't say where");
            return;
        }
        // Only the distance is stretched: 50 with an Aspect of 1.5 becomes 75. GiveWay scales PosZ
        // likewise.
        Vector3 place = new(at[0], at[1], at[2] * GetTargetMgr.Aspect);
        if (isDistanceMark && markable.Split('@') is { Length: > 1 } offsets && float.TryParse(offsets[1], CultureInfo.InvariantCulture, out float x))
        {
            place.X = place.X > 0 ? x : -x;
            place.Y = offsets.Length == 3 && float.TryParse(offsets[2], CultureInfo.InvariantCulture, out float y) ? y : 0;
        }
        m_objShape.SetLocalPose(place, Angles.FromEuler(turn[0], turn[1], turn[2]));
        m_objShape.LocalScale = new Vector3(m_targetData.Scale);
        // Only a target without a father is set on the ground, after its pose is known, since the
        // ground is asked at its final x and z.
        if (FatherObj is null && m_shape!.onGround && Ground.Current is { } ground)
            m_objShape.Position = ground.At(m_objShape.Position.X, m_objShape.Position.Z);
        m_objShape.Active = isDistanceMark;
    }
}
