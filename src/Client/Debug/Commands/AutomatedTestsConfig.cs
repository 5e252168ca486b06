using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>What a tool that drives the game notes about its run.</summary>
public static class AutomatedTestsConfig
{
    public static int TestRunNumber { get; private set; }
    public static string LoginId { get; private set; } = "";
    public static string OSAddress { get; private set; } = "";

    [ExecutableCommand]
    public static void SetupAutomatedTests(int testRunNumber, string osAddress) =>
        (TestRunNumber, OSAddress) = (testRunNumber, osAddress);

    [ExecutableCommand]
    public static void SetupPerDeviceSettings(string loginId) => LoginId = loginId;

    [ExecutableCommand]
    public static void DisableAutomaticSkipTutorials() =>
        ClientSettingsProvider.ProductionSettings!.SkipTutorialsWithoutAsking = false;
}
