namespace Windage.Battle.Field.Shading;

/// <summary>Recolours parts of a field while the player sees warmth: the groups of them that stand below it.</summary>
public sealed class HongWaiXianParme : Component
{
    private const string Message = "SetMaterialColor";

    protected override void OnEnabled()
    {
        EventBus.AddListener<bool>(Message, SetColor, permanent: true);
    }

    protected override void OnDisabled() => EventBus.RemoveListener<bool>(Message, SetColor);

    public void SetColor(bool isSet)
    {
        foreach (ColorDataBase group in Object.GetAllInChildren<ColorDataBase>(inactive: true))
        {
            if (isSet)
                group.SetColorBase();
            else
                group.ResetColorBase();
        }
    }
}
