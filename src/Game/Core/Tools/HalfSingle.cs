using System.Globalization;

namespace Windage.Core.Tools;

/// <summary>A number kept in 16 bits. Two are equal when their bits are, so 0 and −0 differ.</summary>
public readonly record struct HalfSingle(ushort PackedValue)
{
    public HalfSingle(float value) : this(BitConverter.HalfToUInt16Bits((Half)value)) { }

    public float ToSingle() => (float)BitConverter.UInt16BitsToHalf(PackedValue);

    public override string ToString() => ToSingle().ToString(CultureInfo.InvariantCulture);
}
