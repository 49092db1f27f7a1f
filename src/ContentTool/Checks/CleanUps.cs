using System.Reflection;
using Windage.Engine.Scene;

namespace Windage.ContentTool.Checks;

/// <summary>Who overrides a clean-up also does that of the class it derives from: what is left out there is kept until the game is closed.</summary>
internal sealed class CleanUps : IContentCheck
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    public void Run(Report report)
    {
        foreach (Assembly assembly in (Assembly[])[typeof(Component).Assembly, Assembly.Load("Windage")])
        {
            using CodePlaces places = new(assembly);
            foreach (MethodInfo method in assembly.GetTypes().SelectMany(static type => type.GetMethods(Own)).Where(IsCleanUp))
                if (Hidden(method) is { } hidden && !CodeReader.Calls(method).Any(call => call.Called.Name == method.Name && call.Called.DeclaringType!.IsAssignableFrom(method.DeclaringType!.BaseType)))
                    report.Add($"{places.Of(method, 0)}: {method.DeclaringType!.Name}.{method.Name} leaves out base.{method.Name}(), with which {hidden.DeclaringType!.Name} cleans up");
        }
    }

    private static bool IsCleanUp(MethodInfo method) =>
        method.Name is "OnDestroyed" or "OnDisabled" && method.GetBaseDefinition() != method;

    /// <summary>The nearest one it overrides that does anything.</summary>
    private static MethodInfo? Hidden(MethodInfo method)
    {
        for (Type? type = method.DeclaringType!.BaseType; type is not null; type = type.BaseType)
            if (type.GetMethods(Own).FirstOrDefault(m => m.Name == method.Name && m.GetBaseDefinition() == method.GetBaseDefinition()) is { } former)
                return CodeReader.Calls(former).Any() ? former : null;
        return null;
    }
}
