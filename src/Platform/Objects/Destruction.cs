namespace Gloamcraft.Platform;

/// <summary>Destruction: all disable callbacks, then all destroy callbacks, parents first, then the whole tree is gone.</summary>
internal static class Destruction
{
    [Shell] public static void Mark(EngineObject? target) { }

    [Shell] public static void Now(EngineObject? target) { }
}
