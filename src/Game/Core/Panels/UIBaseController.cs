/*
 * Builds one canvas per layer, then opens and closes panel controllers on them. Open finds or
 * makes the controller for a tag, gives it pooled objects, makes others on its layer exit and then
 * enters it. The list open holds what is showing, in order of opening, and drives ticks, messages
 * and GoBack; created keeps controllers after they close, so reopening a tag reuses the same
 * instance and its fields.
 */
namespace Windage.Core.Panels;

/// <summary>Where a panel stands, back to front. One panel at a time is open on a layer, except on Overlay.</summary>
public enum UILayer : byte { Noraml, Overlay, Popup, Tip }

/// <summary>The root of a scene's panels: opens and closes them by tag, ticks the open ones and passes messages to them.</summary>
public class UIBaseController : SingleClass<UIBaseController>
{
    /// <summary>
    /// Indexed by UILayer, as layers is, so a new layer needs a distance here and a larger array.
    /// The distances must lie between the near and far planes of the camera, 0.01 and 200 in
    /// UIMainController.
    /// </summary>
    private static readonly float[] PlaneDistances = [100, 50, 1, 0.5f];

    private readonly List<UISubController> open = [];
    private readonly Dictionary<UITag, UISubController> created = [];
    private readonly SceneObject[] layers = new SceneObject[4];

    protected override void OnCreated()
    {
        base.OnCreated();
        // A second root stops here and builds no layers.
        if (Instance != this)
            return;
        Object.Layer = Layers.Number("UI");
        for (int i = 0; i < layers.Length; i++)
        {
            // Starts inactive; AutoActiveCanvasScaler switches it on when a panel arrives and off
            // when the last one goes.
            SceneObject layer = layers[i] = new SceneObject(((UILayer)i).ToString(), Object) { Layer = Object.Layer, Active = false };
            layer.Add<UiRect>();
            Canvas canvas = layer.Add<Canvas>();
            (canvas.Camera, canvas.PlaneDistance, canvas.Order) = (Get<Camera>(), PlaneDistances[i], i);
            layer.Add<AutoActiveCanvasScaler>();
        }
    }

    /// <summary>Opens the panel of that tag, made on its first opening; the other panels of its layer leave.</summary>
    public void OpenControllerr<T>(UITag uITag) where T : UISubController, new() => Open(uITag, static _ => new T());

    /// <summary>The same by the tag alone, for a controller that names its <see cref="PanelAttribute"/>. False when the panel can't open.</summary>
    public bool OpenController(UITag uITag) => Open(uITag, PanelAttribute.Make);

    private bool Open(UITag uITag, Func<UITag, UISubController?> make)
    {
        UISubController? panel = created.GetValueOrDefault(uITag);
        // A controller whose objects are gone is kept and gets new ones through Init.
        if (panel is null || !panel.p_root)
        {
            panel ??= make(uITag);
            if (panel is null)
            {
                Log.Warn($"panel {uITag} cannot open: nothing stands behind it");
                return false;
            }
            if (CreatSceneObject(uITag) is not { } root)
            {
                Log.Error($"panel {uITag} cannot open: no template '{GlobalConstans.uiPathDic[uITag]}'");
                return false;
            }
            // It may still be listed from before its objects vanished; left there, the check below
            // would return before Enter.
            open.Remove(panel);
            panel.Init(root);
            created[uITag] = panel;
        }
        if (open.Contains(panel))
            return true;
        if (panel.layer != UILayer.Overlay)
        {
            // The index advances only past panels that stay, because RemoveAt shifts the rest
            // down. With A and C on Noraml and B on Popup, opening D on Noraml turns [A, B, C]
            // into [B, D].
            for (int i = 0; i < open.Count;)
            {
                UISubController other = open[i];
                if (other.layer != panel.layer)
                {
                    i++;
                    continue;
                }
                open.RemoveAt(i);
                other.Exit();
            }
        }
        // Listed before Enter, so a message sent from OnEnter reaches the panel too.
        open.Add(panel);
        panel.SetTransform(layers[(int)panel.layer]);
        panel.Enter();
        return true;
    }

    public void CloseController(UITag tag)
    {
        if (created.TryGetValue(tag, out UISubController? panel) && open.Remove(panel))
            panel.Exit();
    }

    /// <summary>Leaves the front-most panel that has a way back.</summary>
    public void GoBack()
    {
        // Starts one above Tip because layer-- compares first and lowers afterwards: the body sees
        // 3, 2, 1, 0. The first panel whose GoBack returns true ends the search.
        for (UILayer layer = UILayer.Tip + 1; layer-- > UILayer.Noraml;)
            if (open.Exists(panel => panel.layer == layer && panel.GoBack()))
                return;
    }

    /// <summary>
    /// False as soon as closing begins, even while the exit clip still plays.
    /// </summary>
    public bool IsOpen(UITag tag) => created.TryGetValue(tag, out UISubController? panel) && open.Contains(panel);

    public void SendControllerMessage(UIMessageContent message)
    {
        // Goes by index because a handler may open or close panels, which would make a foreach
        // throw.
        for (int i = 0; i < open.Count; i++)
            open[i].AcceptMessage(message);
    }

    /// <summary>
    /// T must fit the handler's type: an int sent to an Action&lt;float&gt; handler is dropped
    /// silently, so write 3f, not 3.
    /// </summary>
    public void SendControllerMessage<T>(UIMessageContent message, T parameter)
    {
        for (int i = 0; i < open.Count; i++)
            open[i].AcceptMessage(message, parameter);
    }

    public void SendControllerMessage<T1, T2>(UIMessageContent message, T1 first, T2 second)
    {
        for (int i = 0; i < open.Count; i++)
            open[i].AcceptMessage(message, first, second);
    }

    public void SendControllerMessage<T1, T2, T3>(UIMessageContent message, T1 first, T2 second, T3 third)
    {
        for (int i = 0; i < open.Count; i++)
            open[i].AcceptMessage(message, first, second, third);
    }

    public SceneObject GetLayerTransform(UILayer uILayer) => layers[(int)uILayer];

    public void SetActive(bool active) => Object.Active = active;

    /// <summary>Tips stay.</summary>
    public void SetAllLayerAcitve(bool active)
    {
        for (UILayer layer = UILayer.Noraml; layer <= UILayer.Popup; layer++)
            layers[(int)layer].Active = active;
    }

    /// <summary>
    /// Null, also when there is no pool, makes Open log an error and return false.
    /// </summary>
    protected virtual SceneObject? CreatSceneObject(UITag uITag) =>
        ObjectPool.Instance?.Pop(new PoolLabel(PoolType.Normal, uITag.ToString()), GlobalConstans.uiPathDic[uITag]);

    protected override void Tick()
    {
        // Paused panels stay open and still get messages, but don't tick.
        for (int i = 0; i < open.Count; i++)
            if (open[i].viewState == ViewState.Play)
                open[i].Tick();
    }
}
