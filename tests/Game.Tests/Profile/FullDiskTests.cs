using Windage.Ui.Menus.Popups;

namespace Windage.Tests.Profile;

/// <summary>Where nothing can be written the player hears of it, plays on, and loses nothing once there is room.</summary>
public sealed class FullDiskTests : ProfileTest
{
    private string? Told => World.Scenes.Find("SaveNotice(Clone)")?["Note/Text"].Require<Label>().Text;

    [Fact]
    public void ThePlayerIsToldAndWhatHeDidMeanwhileIsSavedLater()
    {
        new SceneObject("Global").Add<SaveNotice>();
        Player.SetDollars(100, "");
        World.Run(1);
        Assert.Null(Told);

        // A folder in the place of the file can't be written, whoever asks.
        string barrier = Path.Combine(AppFolders.Data, "progress.new");
        Directory.CreateDirectory(barrier);
        for (int level = 1; level <= 3; level++)
        {
            Player.SetDollars(Player.dollars + 100, "");
            PlayerProxy.Instance.maxlevel = level;
            PlayerProxy.Instance.asyncSave();
            World.Run(0.3f);
            Assert.StartsWith("The game's folder can't be written.", Told);
        }
        World.Run(10);
        Assert.Null(Told);
        World.Run(55);
        Assert.NotNull(Told);

        Directory.Delete(barrier);
        World.Run(2.5f);
        Assert.Equal("Your progress is safe again.", Told);
        Assert.Equal(400, Reopened().dollars);
        World.Current.Share(new LocalIOManager());
        Assert.Equal(3, new PlayerProxy().maxlevel);
    }
}
