namespace Gloamcraft.BattleView.Tests;

/// <summary>As much of a program as a battle on screen needs.</summary>
internal static class ViewProgram
{
    public static void Start()
    {
        ViewContent.Register();
        AppInitializer.EngineRuntimeInitializeOnLoad();
        // The start-up steps run once in a process.
        NEngineProxyInitializer.Initialize();
        VFXPool.ClearLeakyInstances();
    }
}
