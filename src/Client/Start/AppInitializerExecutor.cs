using System.Runtime.CompilerServices;

namespace Gloamcraft.Client;

/// <summary>
/// Runs all initialisation steps once at startup. Both lists are generated from the attributes that derive from
/// <see cref="AppInitializationAttribute"/>.
/// </summary>
internal static partial class AppInitializerExecutor
{
    // Reading a singleton before the startup runs the first list, so the lists must be registered as soon as this assembly is
    // loaded.
#pragma warning disable CA2255
    [ModuleInitializer]
    internal static void Register() =>
        AppInitializer.SetExecutor(InitializeNonMainThreadStuff, InitializeMainThreadStuff);
#pragma warning restore CA2255

    /// <summary>Registers classes, and replaces framework classes with those of the game. It can run on any thread.</summary>
    private static partial void InitializeNonMainThreadStuff();

    private static partial void InitializeMainThreadStuff();
}
