using System.Runtime.CompilerServices;

namespace Gloamcraft.BattleView.Tests;

/// <summary>
/// Everything that runs once at start-up. Both lists are generated from the marks that derive from
/// <see cref="AppInitializationAttribute"/>.
/// </summary>
internal static partial class AppInitializerExecutor
{
    // Reading a singleton before the start runs the first list, so it must be known as soon as this assembly is used.
#pragma warning disable CA2255
    [ModuleInitializer]
    internal static void Register() =>
        AppInitializer.SetExecutor(InitializeNonMainThreadStuff, InitializeMainThreadStuff);
#pragma warning restore CA2255

    /// <summary>The registrations, which any thread may run and where the game's classes replace the framework's.</summary>
    private static partial void InitializeNonMainThreadStuff();

    private static partial void InitializeMainThreadStuff();
}
