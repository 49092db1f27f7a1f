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
}
