namespace Windage.DevTools;

/// <summary>
/// Puts a component into the browser of test scenes as "Group/Name": opening it makes an empty object with that component, whose
/// <c>OnStart</c> builds what is to be seen. One service, creature or widget alone.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class TestSceneAttribute(string name) : Attribute
{
    public string Name { get; } = name;

    /// <summary>Seconds until a picture of it is worth taking.</summary>
    public float Settles { get; init; } = 1.5f;
}

/// <summary>
/// Many test scenes of one kind, such as one for each creature: the component is made once for the name that was chosen.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class TestSceneFamilyAttribute(string group) : Attribute
{
    public string Group { get; } = group;
    public float Settles { get; init; } = 1.5f;
}

/// <summary>What a component marked with <see cref="TestSceneFamilyAttribute"/> offers.</summary>
public interface ITestSceneFamily
{
    static abstract IEnumerable<string> Names { get; }

    /// <summary>Which of them to build, set before the component starts.</summary>
    string Chosen { set; }
}

/// <summary>An entry of the browser.</summary>
public sealed record TestScene(string Name, float Settles, Action Enter)
{
    public string Group => Name[..Name.LastIndexOf('/')];
    public string Title => Name[(Name.LastIndexOf('/') + 1)..];

    public void Open()
    {
        // The one before may have needed a window of another shape.
        GameWindow.Unshape();
        Enter();
    }
}
