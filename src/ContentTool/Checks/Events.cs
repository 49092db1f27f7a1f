using Windage.Engine.Assets;
using Windage.Monetisation.Events;

namespace Windage.ContentTool.Checks;

/// <summary>The list of reported events against what the game reports.</summary>
internal sealed class Events : IContentCheck
{
    public void Run(Report report)
    {
        try
        {
            _ = new EventTable(Path.Combine(report.Content.Root, EventTable.FileName));
        }
        catch (ContentException mistake)
        {
            report.Add(mistake);
        }
    }
}
