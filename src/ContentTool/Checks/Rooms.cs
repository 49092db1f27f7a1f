/*
 * Goes through the calls in the game's own assembly and reports those that lead from a folder to
 * one later in Order. FloorOf turns a namespace into a place in that list, CodeReader finds the
 * calls, and CodePlaces gives the source line.
 */
using System.Reflection;
using Windage.Services.StartUp;

namespace Windage.ContentTool.Checks;

/// <summary>Each folder of the game calls only those before it in this list.</summary>
internal sealed class Rooms : IContentCheck
{
    private static readonly string[] Order = ["Core", "Config", "Profile", "Services", "Battle", "Ui", "Rewards", "Modes", "Monetisation", "DevTools"];

    public void Run(Report report)
    {
        Assembly game = typeof(Global).Assembly;
        using CodePlaces places = new(game);
        foreach (Type type in game.GetTypes().Where(static type => FloorOf(type) >= 0))
            foreach (MethodBase method in type.GetMembers(BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly).OfType<MethodBase>())
                foreach (var (called, _, offset) in CodeReader.Calls(method))
                    if (called.DeclaringType is { } other && other.Assembly == game && FloorOf(other) > FloorOf(type))
                        report.Add($"{places.Of(method, offset)}: {Order[FloorOf(type)]} may not know {Order[FloorOf(other)]}, but calls {other.Name}.{called.Name}");
    }

    /// <summary>
    /// Windage.Battle gives 4 and Windage.Ui 5, so a call from the first to the second is reported.
    /// Namespaces outside the list give -1: not searched, and too low to be reported when called.
    /// </summary>
    private static int FloorOf(Type type) => type.Namespace?.Split('.') is ["Windage", var room, ..] ? Array.IndexOf(Order, room) : -1;
}
