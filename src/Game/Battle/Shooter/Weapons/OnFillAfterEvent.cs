namespace Windage.Battle.Shooter.Weapons;

/// <summary>The sounds of a refill, for clips that call them by name.</summary>
public sealed class OnFillAfterEvent : Component
{
    public void PlayFillSound() => SoundManager.Instance.Play("wep_insert_bul");
    public void PlayGunOpenSound() => SoundManager.Instance.Play("gun_break_open");
    public void PlayGunCloseSound() => SoundManager.Instance.Play("gun_break_close");
    public void PlayReloadSound() => SoundManager.Instance.Play("clip_sidefront");
}
