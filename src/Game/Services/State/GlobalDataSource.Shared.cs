namespace Windage.Services.State;

// What one screen leaves here for another.
public sealed partial class GlobalDataSource
{
    /// <summary>The flag beside the player's name.</summary>
    public Sprite? countrySprite { get; set; }

    /// <summary>The weapon shown behind a panel, and the number beside it.</summary>
    public Sprite? bgWeapon { get; set; }
    public int attValue { get; set; }

    /// <summary>Tints what lies behind a panel.</summary>
    public Color bgMaskColor { get; set; } = Color.White;

    /// <summary>0 to 1.</summary>
    public float loadingProgress { get; set; }

    /// <summary>A draw's showpiece, what it will really bring, and the id that it must not.</summary>
    public int displayItemId { get; set; }
    public int rewardItemId { get; set; }
    public int tempID { get; set; }
    public RewardType rewardType { get; set; }

    /// <summary>Films the prizes at the end of a battle.</summary>
    public SceneObject? BattleRewardCamera { get; set; }

    public string tipContent { get; set; } = "";
    public bool enterButtonInteractable { get; set; }

    /// <summary>The most stamina there is.</summary>
    public int hpMax => Global.physicalStandard;
    public string version => Global.Version;

    /// <summary>The heading over weapons that fit a level.</summary>
    public string content => "PECOMMEND";
}
