using System.Numerics;
using Windage.Engine.Assets;
using Windage.Engine.Rendering.Effects;

namespace Windage.Battle.Targets.Breakables;

/// <summary>A target that blows up when it is killed: its shell is gone, its pieces fly, and its warning with them.</summary>
public sealed class BoomController : AnimationPlayer
{
    private const float Stays = 2;

    /// <summary>The target as it stands.</summary>
    [Child("Parts outer", Optional = true)] public SceneObject? partsOuterRoot { get; set; }
    [Child("Parts inner", Optional = true)] public LoosePieces? partsInnerRoot { get; set; }

    /// <summary>One of them is heard.</summary>
    [Names<Engine.Audio.AudioClip>] public string[] splashSounds { get; set; } = [];
    public float defaultExplosionForce { get; set; } = 300;

    public Template? effectTemplate { get; set; }
    [Child("effectAttach", Optional = true)] public SceneObject? effectAttach { get; set; }

    /// <summary>Warns of it, where somebody made one.</summary>
    [Hidden] public BlastingPromptCtrl? prompt { get; set; }

    private bool mHasExploded;

    public override float death(ShootResult sr, ShootData data)
    {
        if (!mHasExploded)
        {
            Explode(new Vector3(0, 0, defaultExplosionForce));
            PlayEffect();
        }
        if (prompt)
            prompt.OnExplode();
        return Stays;
    }

    public void Explode(Vector3? forceVector = null)
    {
        if (mHasExploded)
            return;
        mHasExploded = true;
        if (partsOuterRoot)
            partsOuterRoot.Active = false;
        if (!partsInnerRoot)
            return;
        if (splashSounds.Length > 0)
            SoundManager.Instance.Play(World.Current.Dice.Pick(splashSounds));
        partsInnerRoot.Throw(new Scatter(targetObj?.m_objShape ?? Object, forceVector?.Length() ?? defaultExplosionForce) { Push = forceVector ?? default });
    }

    public void PlayEffect()
    {
        if (effectTemplate is null || !effectAttach)
            return;
        if (partsOuterRoot is { Children: [{ } shell, ..] })
            effectAttach.LocalPosition = shell.LocalPosition;
        Utils.PlayEffect(effectTemplate, effectAttach, 0);
    }
}
