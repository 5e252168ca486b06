namespace Gloamcraft.Framework.Tests;

/// <summary>Tests start this assembly again as a program of its own, to kill it at its work.</summary>
internal static class Program
{
    private static int Main(string[] args)
    {
        if (args is [PreferencesKillTests.Command, var folder])
            PreferencesKillTests.SaveForever(folder);
        return 0;
    }
}
