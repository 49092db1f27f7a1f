namespace Windage.Rewards.Weapons;

/// <summary>The backpack as a strip of cards. Its weapon stands where the scene has a place for it.</summary>
public sealed class BackPackPanelView : BackpackPanelMgr
{
    protected override Template Card => Resources.Load<Template>("UnPack/BackpackItemNew")!;

    protected override void OnInit()
    {
        new SceneObject("Point", Window.Stage).Add<WeaponPoint>();
        base.OnInit();
    }

    protected override void RefreshPurse()
    {
        base.RefreshPurse();
        ShowTalentPoints();
    }

    protected override SceneObject? CreatModle(int weapon)
    {
        SceneObject? model = base.CreatModle(weapon);
        if (model is not null)
            EventBus.Broadcast(WeaponPoint.MSG_WEAPON_POINT, model);
        return model;
    }
}
