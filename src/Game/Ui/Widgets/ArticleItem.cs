/*
 * Shows an Article's pictures and count; SetArticle may run again on a reused item, so it sets
 * them all anew.
 */
namespace Windage.Ui.Widgets;

/// <summary>An article as it is seen in its cell.</summary>
public sealed class ArticleItem : Component
{
    [Child("picture")] public Image articLeSprite { get; set; } = null!;
    [Child("item")] public Image itemSprite { get; set; } = null!;
    [Child("Text")] public Label number { get; set; } = null!;

    [Hidden] public Article? article { get; private set; }

    public void SetArticle(Article article)
    {
        this.article = article;
        articLeSprite.Sprite = Resources.Load<Sprite>(article.spritePath);
        itemSprite.Sprite = Resources.Load<Sprite>(article.itemPath);
        // Count 0 shows the small picture and no number; count 7 hides it and shows 7.
        itemSprite.Object.Active = article.count == 0;
        number.Text = article.count == 0 ? "" : $"{article.count}";
    }
}
