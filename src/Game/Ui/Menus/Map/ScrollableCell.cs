namespace Windage.Ui.Menus.Map;

/// <summary>One of the few cells through which a long list is seen; it is given other data as the list moves.</summary>
public abstract class ScrollableCell : Component
{
    [Hidden] public object? DataObject { get; private set; }
    [Hidden] public int DataIndex { get; private set; } = -1;

    /// <summary>Hides itself when there is no data for its place.</summary>
    public void Init(object? data, int index)
    {
        (DataObject, DataIndex) = (data, index);
        Object.Active = data is not null;
    }

    public void ConfigureCell()
    {
        if (DataObject is not null)
            ConfigureCellData();
    }

    protected abstract void ConfigureCellData();
}
