using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace Gloamcraft.Platform;

/// <summary>Checks that replace comparisons with null.</summary>
public static class Liveness
{
    /// <summary>Returns false for null and for destroyed objects.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static bool Alive([NotNullWhen(true)] this EngineObject? target) => target is { IsDestroyed: false };

    /// <summary>Returns null for a destroyed object, so that the operators "?." and "??" can be used.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static T? OrNull<T>(this T? target) where T : EngineObject => target is { IsDestroyed: false } ? target : null;
}
