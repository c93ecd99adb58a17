namespace Sixways.Game.Framework.Quil;

/// <summary>The number of an enumeration value, without boxing.</summary>
public static class EnumInt32ToInt
{
    public static int Convert<T>(T value) where T : struct, Enum => System.Runtime.CompilerServices.Unsafe.BitCast<T, int>(value);
}
