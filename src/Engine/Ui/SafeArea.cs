using Windage.Engine.Assets;
using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

/// <summary>Keeps its rectangle clear of notches and rounded corners.</summary>
[Requires(typeof(UiRect))]
public sealed class SafeArea : Component;
