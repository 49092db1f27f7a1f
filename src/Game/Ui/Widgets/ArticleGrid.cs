/*
 * Holds one ArticleItem; ArticlePanel takes a cell whose ArticleItem is null as free.
 */
namespace Windage.Ui.Widgets;

/// <summary>A cell for one article.</summary>
public sealed class ArticleGrid : Component
{
    [Hidden] public ArticleItem? ArticleItem { get; private set; }

    public void SetArticleItem(ArticleItem item)
    {
        ArticleItem = item;
        item.Object.SetParent(Object, keepWorld: false);
        (item.Object.LocalPosition, item.Object.LocalScale) = (Vector3.Zero, Vector3.One);
    }

    /// <summary>Puts away what is in it.</summary>
    public void ClearGrid()
    {
        // Deactivated rather than destroyed, because ArticlePanel looks for inactive items to use
        // again.
        if (ArticleItem is { } item)
            item.Object.Active = false;
        ArticleItem = null;
    }
}
