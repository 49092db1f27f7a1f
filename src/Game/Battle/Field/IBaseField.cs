namespace Windage.Battle.Field;

/// <summary>How a field is lit, and how it answers the wind.</summary>
public interface IBaseField
{
    void windTakeEffect(Vector3 wind);

    /// <summary>The way its light goes.</summary>
    Vector3 sunDirection();
    Color shadowColor();
    Color sunColor();
}
