namespace Windage.Services.State;

/// <summary>Screens as "UI_OPEN" and "UI_CLOSE" name them.</summary>
public enum UIEnum { Splash, Start, Level, Battle, Failure, Vectory, Store, AdReward }
