namespace Gloamcraft.Base;

public static class NLogInitializer
{
    public static void Execute() => NLog.Initialize();
}
