namespace Windage.Core.Panels;

/// <summary>Carries a picture.</summary>
public sealed class SpriteLoad : BaseLoad<Sprite>;
