/*
 * Checks that each logged event gets as many arguments as the event table lists, by reading the
 * calls to GMSExt.Log in the compiled monetisation code. Run reads both tables first and then
 * reports what Mistakes finds in each method.
 */
using System.Reflection;
using Windage.Engine.Assets;
using Windage.Monetisation.Events;
using Windage.Monetisation.Switches;

namespace Windage.ContentTool.Checks;

/// <summary>The list of reported events against what the game reports, and with how many arguments; and the groups of features.</summary>
internal sealed class Events : IContentCheck
{
    public void Run(Report report)
    {
        try
        {
            // The result isn't needed: the groups are read only for the ContentException that a
            // mistake in them raises.
            GroupTable.Read(Path.Combine(report.Content.Root, GroupTable.FileName));
            EventTable table = new(Path.Combine(report.Content.Root, EventTable.FileName));
            using CodePlaces places = new(typeof(GMS).Assembly);
            // Nobody else reports.
            foreach (Type type in typeof(GMS).Assembly.GetTypes().Where(static type => type.Namespace?.StartsWith("Windage.Monetisation", StringComparison.Ordinal) == true))
                foreach (MethodBase method in type.GetMethods(BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                    foreach (string problem in Mistakes(method, table, places))
                        report.Add(problem);
        }
        catch (ContentException mistake)
        {
            // The first such mistake ends this check, and what was reported before it stays.
            report.Add(mistake);
        }
    }

    /// <summary>
    /// A call counts only if its event is a literal and its arguments could be listed; others are
    /// passed over. With three in the table and two given, the report says 'takes 3 arguments, not
    /// 2'.
    /// </summary>
    private static IEnumerable<string> Mistakes(MethodBase method, EventTable table, CodePlaces places) =>
        from call in CodeReader.Calls(method)
        where call.Called.DeclaringType == typeof(GMSExt) && call.Called.Name == nameof(GMSExt.Log)
        let what = call.Arguments[1] is int number ? (GameEvent?)number : null
        let given = call.Arguments[2] as CodeReader.Items
        where what is not null && given is not null && given.Count != table.ArgumentsOf(what.Value)
        select $"{places.Of(method, call.Offset)}: {what} takes {table.ArgumentsOf(what.Value)} arguments, not {given.Count}";
}
