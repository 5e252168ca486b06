using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace Gloamcraft.Platform;

/// <summary>The questions to ask in place of "is it null".</summary>
public static class Liveness
{
    /// <summary>False for null and for the destroyed.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static bool Alive([NotNullWhen(true)] this EngineObject? target) => target is { IsDestroyed: false };

    /// <summary>Makes "?." and "??" usable: the object while it lives, else null.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static T? OrNull<T>(this T? target) where T : EngineObject => target is { IsDestroyed: false } ? target : null;
}
