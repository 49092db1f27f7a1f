using Windage.Ui.Hud.Entry;
using Windage.Ui.Widgets;

namespace Windage.Ui.Shop;

/// <summary>The arsenal's stage: one weapon turns in front of its backdrop, or stands still with a ring round the part that is improved.</summary>
public sealed class WeaponShowControl : Component
{
    private const float MoveTime = 0.8f, ResetTime = 1;
    private const string Stand = "NEW_Prefabs/WeaponModel";

    /// <summary>
    /// For each part that is improved: the node it lies at, where that is on weapons without it, from butt to muzzle, and how far from there its
    /// middle is, in lengths of the weapon.
    /// </summary>
    private static readonly (string Node, float Along, float Beside)[] Parts = [("muzzle", 0.95f, -0.06f), ("grip_r", 0.3f, 0.17f), ("sight", 0.45f, 0.14f), ("magazine", 0.45f, 0)];

    [Child] public AutoRotate m_autoRotate { get; set; } = null!;
    [Child("Backdrop")] public Canvas m_bgCanvas { get; set; } = null!;

    /// <summary>Before the weapon, with a ring on it.</summary>
    [Child("Front")] public Canvas front { get; set; } = null!;
    [Child("Front/Mark")] public SceneObject mark { get; set; } = null!;

    /// <summary>From the weapon to the camera while a part is chosen: far enough to see all of it, low enough that it stands above the cards.</summary>
    public Vector3 closeUp { get; set; }

    private Camera s_camera = null!;
    private SceneObject? s_weapon, marked;
    private SceneObject[] parts = [];
    private CameraAroundPoints? s_cameraAroundPoints;
    private Vector3 restPosition;
    private Quaternion restRotation;

    protected override void OnCreated() => BattleDataSource.Instance.ShopChanged(isOpen: true);

    protected override void OnDestroyed() => BattleDataSource.Instance.ShopChanged(isOpen: false);

    protected override void OnEnabled()
    {
        s_camera = Utils.CreatUICanvas();
        (restPosition, restRotation) = (s_camera.Object.Position, s_camera.Object.Rotation);
        Object.SetPose(restPosition, restRotation);
        m_bgCanvas.Camera = front.Camera = s_camera;
        EventBus.AddListener<string>(ArsenalPanel.CreatWeapon, CreatWeapon, permanent: true);
        EventBus.AddListener<int>(ArsenalPanel.CreatMove, CreatMove, permanent: true);
        EventBus.AddListener(ArsenalPanel.ResetMove, ResetMove, permanent: true);
    }

    protected override void OnStart()
    {
        if (BattleDataSource.Instance.GetWeaponShopData() is not WeaponShopData shop)
            return;
        shop.EnterPanel(BattleDataSource.Instance.gotoWeaponShopState);
        shop.isAutoSetWeaponIndex = true;
    }

    protected override void OnDisabled()
    {
        EventBus.RemoveListener<string>(ArsenalPanel.CreatWeapon, CreatWeapon);
        EventBus.RemoveListener<int>(ArsenalPanel.CreatMove, CreatMove);
        EventBus.RemoveListener(ArsenalPanel.ResetMove, ResetMove);
        ObjectPool.Instance?.Push(s_weapon);
        if (s_camera)
            s_cameraAroundPoints?.Reset(s_camera.Object, 0);
    }

    public void CreatWeapon(string path)
    {
        ObjectPool.Instance?.Push(s_weapon);
        s_weapon = ObjectPool.Instance?.Pop(new PoolLabel(PoolType.UI_Main, Stand), Stand);
        if (s_weapon is null)
            return;
        s_weapon.SetParentAndRest(m_autoRotate.Object);
        ModelRenderer shown = s_weapon["Model"].Require<ModelRenderer>();
        Model? model = Resources.Load<Model>(path);
        BattleUI_WeaponShowControll.Dress(shown, model);
        s_cameraAroundPoints = new CameraAroundPoints(restPosition, restRotation, model is null ? [] : MakePoints(shown, model));
        Mark(null);
    }

    private void Mark(SceneObject? part) => mark.Active = (marked = part) is not null;

    protected override void LateTick()
    {
        if (marked)
            mark.LocalPosition = new Vector3(front.FromWorld(marked.Position, s_camera), 0);
    }

    /// <summary>Notes where the parts are, and gives the places to see them from.</summary>
    private SceneObject[] MakePoints(ModelRenderer shown, Model model)
    {
        SceneObject list = s_weapon!.Find("PointList") is { } old && old ? old : new SceneObject("PointList", s_weapon);
        SceneObject eye = list.Find("eye") is { } known && known ? known : new SceneObject("eye", list);
        parts = new SceneObject[Parts.Length];
        Quaternion turned = m_autoRotate.Object.LocalRotation;
        m_autoRotate.Object.LocalRotation = Quaternion.Identity;
        eye.SetPose(shown.Object.ToWorld((model.Min + model.Max) / 2) + Vector3.Transform(closeUp, restRotation), restRotation);
        for (int i = 0; i < parts.Length; i++)
        {
            parts[i] = list.Find(Parts[i].Node) is { } part && part ? part : new SceneObject(Parts[i].Node, list);
            float length = model.Max.Z - model.Min.Z;
            Vector3 place = new(0, (model.Min.Y + model.Max.Y) / 2, model.Min.Z + length * Parts[i].Along);
            if (shown.BoneIndex(Parts[i].Node) is >= 0 and var bone && model.Skeleton is { } skeleton && Matrix4x4.Invert(skeleton.InverseBind[bone], out Matrix4x4 atRest))
                place = atRest.Translation with { X = 0 };
            parts[i].Position = shown.Object.ToWorld(place + new Vector3(0, 0, length * Parts[i].Beside));
        }
        m_autoRotate.Object.LocalRotation = turned;
        return [eye, eye, eye, eye];
    }

    public void CreatMove(int index)
    {
        m_autoRotate.Object.LocalRotation = Quaternion.Identity;
        m_autoRotate.Enabled = false;
        s_cameraAroundPoints?.CreatMove(s_camera.Object, index, MoveTime);
        Mark((uint)index < (uint)parts.Length ? parts[index] : null);
    }

    public void ResetMove()
    {
        s_cameraAroundPoints?.Reset(s_camera.Object, ResetTime);
        Mark(null);
        m_autoRotate.Enabled = true;
    }
}
