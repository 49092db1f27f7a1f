namespace Windage.Engine.Ui;
internal sealed class Painter;
internal readonly record struct Brush;
