/*
 * Compares two objects of the same runtime type through reflection over their public properties.
 * Compare settles each property with Equals, while CompareEx passes held objects on to Compare, so
 * the descent stops one level down.
 */
using System.Reflection;

namespace Windage.Core.Tools;

/// <summary>Compares objects by their public properties.</summary>
public static class DeepCompare
{
    public static bool Compare(object? obj, object? another, string ignoreProperty = "")
    {
        if (ReferenceEquals(obj, another))
            return true;
        if (obj is null || another is null || obj.GetType() != another.GetType())
            return false;
        foreach (PropertyInfo property in obj.GetType().GetProperties())
            if (property.Name != ignoreProperty && !Equals(property.GetValue(obj), property.GetValue(another)))
                return false;
        return true;
    }

    /// <summary>One level deeper: objects that the properties hold are compared by theirs.</summary>
    public static bool CompareEx(object? obj, object? another)
    {
        if (ReferenceEquals(obj, another))
            return true;
        if (obj is null || another is null || obj.GetType() != another.GetType())
            return false;
        // Plain values must be settled here: an int has no public properties, so 5 and 7 would
        // leave the loop as equal.
        if (IsPlain(obj))
            return obj.Equals(another);
        foreach (PropertyInfo property in obj.GetType().GetProperties())
        {
            object? one = property.GetValue(obj), other = property.GetValue(another);
            // Null isn't plain, so one is not null on the first branch; Compare handles null on
            // either side.
            if (IsPlain(one) ? !one!.Equals(other) : !Compare(one, other))
                return false;
        }
        return true;
    }

    private static bool IsPlain(object? value) => value is ValueType or string;
}
