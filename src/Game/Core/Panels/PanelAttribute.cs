using System.Reflection;

namespace Windage.Core.Panels;

/// <summary>Marks a controller with the tag of its panel, so that lower folders, which don't know the class, can open it.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class PanelAttribute(UITag tag) : Attribute
{
    private static readonly Lazy<Dictionary<UITag, Type>> Known = new(static () =>
        (from type in typeof(PanelAttribute).Assembly.GetTypes()
         where type.IsSubclassOf(typeof(UISubController))
         from panel in type.GetCustomAttributes<PanelAttribute>()
         select (panel.Tag, type)).ToDictionary());

    public UITag Tag { get; } = tag;

    /// <summary>None for a panel without a controller.</summary>
    internal static UISubController? Make(UITag tag) => Known.Value.TryGetValue(tag, out Type? type) ? (UISubController)Activator.CreateInstance(type)! : null;
}
