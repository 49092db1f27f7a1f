using System.Globalization;

namespace Windage.Core.Tools;

/// <summary>Turns numbers into their 16-bit form and back.</summary>
public static class HalfTypeHelper
{
    public static ushort Convert(float value) => BitConverter.HalfToUInt16Bits((Half)value);

    /// <summary>From the bits of a usual float.</summary>
    public static ushort Convert(int bits) => Convert(BitConverter.Int32BitsToSingle(bits));

    public static float Convert(ushort bits) => (float)BitConverter.UInt16BitsToHalf(bits);
}

/// <summary>A number kept in 16 bits. Two are equal when their bits are, so 0 and −0 differ.</summary>
public readonly record struct HalfSingle(ushort PackedValue)
{
    public HalfSingle(float value) : this(HalfTypeHelper.Convert(value)) { }

    public float ToSingle() => HalfTypeHelper.Convert(PackedValue);

    public override string ToString() => ToSingle().ToString(CultureInfo.InvariantCulture);
}
