namespace Gloamcraft.Framework;

/// <summary>Changes single bits of the numbers that identify shader variants.</summary>
public static class ULongExtensions
{
    public static ulong SetBit(this ulong value, int bit, bool on) => on ? value | 1ul << bit : value & ~(1ul << bit);

    public static bool IsBitSet(this ulong value, int bit) => (value & 1ul << bit) != 0;

    public static ulong ApplyBitMask(this ulong value, ulong enableMask, ulong disableMask) => (value & disableMask) | enableMask;
}
