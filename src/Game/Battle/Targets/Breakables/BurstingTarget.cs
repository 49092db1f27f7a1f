using Windage.Engine.Assets;
using Windage.Engine.Audio;

namespace Windage.Battle.Targets.Breakables;

/// <summary>A target that bursts into its pieces, once; each kind has its own way to throw them.</summary>
public abstract class BurstingTarget : AnimationPlayer
{
    private bool hasExploded;

    /// <summary>The thing as it stands.</summary>
    [Child("Parts outer", Optional = true)] public SceneObject? partsOuterRoot { get; set; }
    [Child("Parts inner", Optional = true)] public LoosePieces? partsInnerRoot { get; set; }

    /// <summary>One of them is heard.</summary>
    [Names<AudioClip>] public string[] splashSounds { get; set; } = [];
    public float defaultExplosionForce { get; set; } = 300;

    /// <summary>What ahead, up and aside mean for the pieces.</summary>
    protected SceneObject Axes => targetObj?.m_objShape ?? Object;

    /// <summary>False if it had burst before.</summary>
    protected bool Burst(in Scatter how)
    {
        if (hasExploded)
            return false;
        hasExploded = true;
        if (partsOuterRoot)
            partsOuterRoot.Active = false;
        if (!partsInnerRoot)
            return true;
        if (splashSounds.Length > 0)
            SoundManager.Instance.Play(World.Current.Dice.Pick(splashSounds));
        partsInnerRoot.Throw(how);
        return true;
    }

    /// <summary>Whole again.</summary>
    public virtual void Restore()
    {
        hasExploded = false;
        if (partsInnerRoot)
            partsInnerRoot.Restore();
        if (partsOuterRoot)
            partsOuterRoot.Active = true;
    }
}
