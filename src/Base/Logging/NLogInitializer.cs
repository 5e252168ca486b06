/*
 * Creates the logger during app initialization, unless an earlier call already did.
 */
namespace Gloamcraft.Base;

public static class NLogInitializer
{
    [ExecuteOnAppInitialization(101)]
    public static void Execute() => NLog.Initialize();
}
