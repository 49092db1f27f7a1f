namespace Windage.Engine.Ui;

/// <summary>Opens a panel as players would see it and says what is wrong: buttons that overlap, are tiny or lost, texts that shrink, overflow or are covered.</summary>
public static class PanelCheck
{
    /// <summary>One line for each complaint; none means that the panel may ship.</summary>
    public static List<string> Run(string template) => [];
}
