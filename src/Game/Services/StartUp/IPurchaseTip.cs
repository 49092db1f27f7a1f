namespace Windage.Services.StartUp;

/// <summary>A line that slides in and out over any screen and says why something can't be had.</summary>
public interface IPurchaseTip
{
    void OnCoinInsufficient(CurrencyType type);
    void TipsOfNoAd();
    void TipsOfDrawing();
    void TipsOfDIY(string content);
}
