using System.Numerics;
using Windage.Engine.Assets;
using Windage.Engine.Rendering;
using Windage.Engine.Ui;
using Windage.Ui.Hud.Entry;
using Windage.Ui.Widgets;

namespace Windage.Ui.Shop;

/// <summary>The arsenal's stage: one weapon turns in front of its backdrop, and the camera comes close to the part that is improved.</summary>
public sealed class WeaponShowControl : Component
{
    private const float MoveTime = 0.8f, ResetTime = 1;
    private const string Stand = "NEW_Prefabs/WeaponModel";

    /// <summary>
    /// For each part that is improved: the node it lies at, where that is on weapons without it, from butt to muzzle, and how far from there the
    /// eye rests, in lengths of the weapon.
    /// </summary>
    private static readonly (string Node, float Along, float Beside)[] Parts = [("muzzle", 0.95f, -0.13f), ("grip_r", 0.3f, 0.11f), ("sight", 0.45f, 0.09f), ("magazine", 0.45f, 0)];

    [Child] public AutoRotate m_autoRotate { get; set; } = null!;
    [Child("Backdrop")] public Canvas m_bgCanvas { get; set; } = null!;

    /// <summary>From a part to the camera that looks at it: far enough to see what it belongs to, low enough that it stands above the cards.</summary>
    public Vector3 closeUp { get; set; }

    private Camera s_camera = null!;
    private SceneObject? s_weapon;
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
        m_bgCanvas.Camera = s_camera;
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
    }

    private SceneObject[] MakePoints(ModelRenderer shown, Model model)
    {
        SceneObject list = s_weapon!.Find("PointList") is { } old && old ? old : new SceneObject("PointList", s_weapon);
        SceneObject[] points = new SceneObject[Parts.Length];
        Quaternion turned = m_autoRotate.Object.LocalRotation;
        m_autoRotate.Object.LocalRotation = Quaternion.Identity;
        for (int i = 0; i < points.Length; i++)
        {
            points[i] = list.ChildCount > i ? list.Child(i) : new SceneObject(Parts[i].Node, list);
            float length = model.Max.Z - model.Min.Z, along = model.Min.Z + length * Parts[i].Along;
            if (shown.BoneIndex(Parts[i].Node) is >= 0 and var bone && model.Skeleton is { } skeleton && Matrix4x4.Invert(skeleton.InverseBind[bone], out Matrix4x4 atRest))
                along = atRest.Translation.Z;
            Vector3 place = new(0, (model.Min.Y + model.Max.Y) / 2, along + length * Parts[i].Beside);
            points[i].SetPose(shown.Object.ToWorld(place) + Vector3.Transform(closeUp, restRotation), restRotation);
        }
        m_autoRotate.Object.LocalRotation = turned;
        return points;
    }

    public void CreatMove(int index)
    {
        m_autoRotate.Object.LocalRotation = Quaternion.Identity;
        m_autoRotate.Enabled = false;
        s_cameraAroundPoints?.CreatMove(s_camera.Object, index, MoveTime);
    }

    public void ResetMove()
    {
        s_cameraAroundPoints?.Reset(s_camera.Object, ResetTime);
        m_autoRotate.Enabled = true;
    }
}
