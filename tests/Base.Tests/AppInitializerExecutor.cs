namespace Gloamcraft.Base.Tests;

/// <summary>Generated as the game's is, from the marks in <see cref="StartupMarkTests"/>.</summary>
internal static partial class AppInitializerExecutor
{
    public static void RunFirstPhase() => InitializeNonMainThreadStuff();

    public static void RunSecondPhase() => InitializeMainThreadStuff();

    private static partial void InitializeNonMainThreadStuff();

    private static partial void InitializeMainThreadStuff();
}
