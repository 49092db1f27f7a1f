namespace Windage.Core.Tools;

/// <summary>Finds classes of the game by namespace or interface, so that nobody keeps a list of them. Open only while the core services are made.</summary>
public static class iocContainer
{
    private static readonly PerGame<Type[]> exportedType = new(static () => []);

    public static void initialize() => exportedType.Value = typeof(iocContainer).Assembly.GetExportedTypes();

    public static void deInitialize() => exportedType.Value = [];

    /// <summary>Includes namespaces that begin with this one; none while it is closed.</summary>
    public static List<Type>? ScanForAnnotatedClasses(string usingNamespaces) =>
        Scan(type => type.Namespace is { Length: > 0 } name && name.StartsWith(usingNamespaces, StringComparison.Ordinal));

    public static List<Type>? ScanForImplementClasses(Type interfacetype) =>
        Scan(type => type != interfacetype && type.IsAssignableTo(interfacetype));

    private static List<Type>? Scan(Predicate<Type> isWanted) => exportedType.Value is { Length: > 0 } all ? [.. all.Where(type => isWanted(type))] : null;
}
