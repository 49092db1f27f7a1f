/*
 * Reads the calls in the compiled methods of the engine and the game, and reports literals that
 * name something the content lacks. Run goes through the calls and hands each to Check, which
 * tries its strings against tests that TestsOf builds from the called method's parameters. Texts
 * are looked up by Run itself, by number or phrase, in the tables it has read at the start.
 */
using System.Reflection;
using Windage.Config.Tables;
using Windage.Engine.Assets;

namespace Windage.ContentTool.Checks;

/// <summary>
/// Looks through the compiled game for calls that name an asset with a literal: those of <see cref="Resources"/>, and of every method
/// whose parameter carries <see cref="NamesAttribute{T}"/>. Texts are asked for by number, or by their English words.
/// </summary>
internal sealed class CodeNames : IContentCheck
{
    private static readonly string[] Loaders = [nameof(Resources.Load), nameof(Resources.LoadAsync)];

    /// <summary>
    /// Null is kept too, for methods that take no names, so these are also examined just once. Load
    /// for two kinds of asset makes two keys, each with the test for its own kind.
    /// </summary>
    private readonly Dictionary<MethodBase, Func<string, string?>?[]?> known = [];

    public void Run(Report report)
    {
        TableData tables = TableSources.Read(Path.Combine(report.Content.Root, "tables")).Tables;
        foreach (Assembly assembly in (Assembly[])[typeof(Resources).Assembly, Assembly.Load("Windage")])
        {
            using CodePlaces places = new(assembly);
            foreach (Type type in assembly.GetTypes())
            {
                // DeclaredOnly leaves an inherited method to the type that declares it, or its
                // problems would be reported again for each subclass.
                const BindingFlags own = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
                foreach (MethodBase method in type.GetMethods(own).Concat<MethodBase>(type.GetConstructors(own)))
                    foreach (var (called, arguments, offset) in CodeReader.Calls(method))
                    {
                        Check(called, arguments, problem => report.AddMissing($"{places.Of(method, offset)}: {problem}"));
                        ParameterInfo[] parameters = called.GetParameters();
                        // Arguments and parameters are matched by index. An argument that isn't a
                        // literal of the right type fits neither pattern and is passed over.
                        for (int i = 0; i < parameters.Length; i++)
                            if (arguments[i] is int id && parameters[i].IsDefined(typeof(TextIdAttribute)) && !tables.Language.Has(id))
                                report.Add($"{places.Of(method, offset)}: Language.csv has no text {id}");
                            else if (arguments[i] is string words && parameters[i].IsDefined(typeof(PhraseAttribute)) && tables.Phrase(words) is null)
                                report.Add($"{places.Of(method, offset)}: Language.csv has no text '{words}'");
                    }
            }
        }
    }

    private void Check(MethodBase called, object?[] arguments, Action<string> tell)
    {
        if (!known.TryGetValue(called, out Func<string, string?>?[]? tests))
            known.Add(called, tests = TestsOf(called));
        // When tests is null the comparison is false, so the loop doesn't run at all.
        for (int i = 0; i < tests?.Length; i++)
            if (tests[i] is { } test && arguments[i] is string text && test(text) is { } problem)
                tell(problem);
    }

    /// <summary>What each parameter must hold; none when the method takes no names.</summary>
    private static Func<string, string?>?[]? TestsOf(MethodBase method)
    {
        ParameterInfo[] parameters = method.GetParameters();
        Func<string, string?>?[] tests = new Func<string, string?>?[parameters.Length];
        if (method.DeclaringType == typeof(Resources) && Loaders.Contains(method.Name))
        {
            Type kind = method.GetGenericArguments()[0];
            // A call inside a generic method may leave the kind open, and then there is nothing to
            // look up.
            if (kind.IsGenericParameter)
                return null;
            // The kind is known only at run time, so the attribute is built through reflection.
            NamesAttribute names = (NamesAttribute)Activator.CreateInstance(typeof(NamesAttribute<>).MakeGenericType(kind), "{0}")!;
            tests[0] = text => names.Exists(text) ? null : $"there is no {names.Kind} '{text}'";
        }
        for (int i = 0; i < parameters.Length; i++)
            if (parameters[i].GetCustomAttribute<NamesAttribute>() is { } names)
                tests[i] = text => names.Exists(text) ? null : $"there is no {names.Kind} '{text}'";
        return Array.Exists(tests, t => t is not null) ? tests : null;
    }
}
