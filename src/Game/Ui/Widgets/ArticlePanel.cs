namespace Windage.Ui.Widgets;

public enum ArticleType { Gun, Money, Grenade }

/// <summary>A thing in a list: its picture, with a small one beside it or how many there are.</summary>
public sealed record Article([Names<Sprite>] string itemPath, [Names<Sprite>] string spritePath, int count)
{
    public string name { get; init; } = "";
    public ArticleType articleType { get; init; }
}

/// <summary>Puts articles into its cells, one into each; when these are full it gets more.</summary>
public sealed class ArticlePanel : Component
{
    private readonly List<Article> articles = [];
    private readonly List<ArticleItem> articleItems = [];

    public Template articleGridTemplate { get; set; } = null!;
    public Template articleItemTemplate { get; set; } = null!;

    [Child("Content")] public SceneObject content { get; set; } = null!;

    public void InitArticleDate() => articles.AddRange([new Article("bag", "rifle", 0), new Article("bag", "coin", 7), new Article("bag", "grenade", 0)]);

    public void LoadData()
    {
        foreach (Article article in articles)
            GetArticleGrid().SetArticleItem(LoadArticleItem(article));
        articles.Clear();
    }

    public ArticleGrid GetArticleGrid() =>
        content.GetAllInChildren<ArticleGrid>().Find(static cell => cell.ArticleItem is null) ?? articleGridTemplate.Instantiate(content).Require<ArticleGrid>();

    public ArticleItem LoadArticleItem(Article article)
    {
        ArticleItem item = GetArticlrItem();
        item.SetArticle(article);
        return item;
    }

    /// <summary>One that was put away serves again.</summary>
    private ArticleItem GetArticlrItem()
    {
        if (articleItems.Find(static item => !item.Object.Active) is { } free)
        {
            free.Object.Active = true;
            return free;
        }
        articleItems.Add(articleItemTemplate.Instantiate(content).Require<ArticleItem>());
        return articleItems[^1];
    }
}
