namespace Gloamcraft.BattleView.Tests;

/// <summary>Starts the parts of the program that are needed to show a battle.</summary>
internal static class ViewProgram
{
    public static void Start()
    {
        ViewContent.Register();
        AppInitializer.EngineRuntimeInitializeOnLoad();
        // The start-up steps can run only once in a process.
        NEngineProxyInitializer.Initialize();
        VFXPool.ClearLeakyInstances();
    }
}
