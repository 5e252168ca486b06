namespace Gloamcraft.Base.Tests;

/// <summary>
/// Runs the start-up steps of this assembly. It is generated from the attributes in <see cref="AppInitializationTests"/>, like
/// the game's own.
/// </summary>
internal static partial class AppInitializerExecutor
{
    public static void RunFirstPhase() => InitializeNonMainThreadStuff();

    public static void RunSecondPhase() => InitializeMainThreadStuff();

    private static partial void InitializeNonMainThreadStuff();

    private static partial void InitializeMainThreadStuff();
}
