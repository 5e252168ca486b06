namespace Gloamcraft.Framework.Tests;

/// <summary>The entry point when tests start this assembly as a separate program, in order to kill it.</summary>
internal static class Program
{
    private static int Main(string[] args)
    {
        if (args is [PreferencesKillTests.Command, var folder])
            PreferencesKillTests.SaveForever(folder);
        return 0;
    }
}
