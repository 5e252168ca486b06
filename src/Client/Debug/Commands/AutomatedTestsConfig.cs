using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>Information that an external test tool stores about its run.</summary>
public static class AutomatedTestsConfig
{
    public static int TestRunNumber { get; private set; }
    public static string LoginId { get; private set; } = "";
    public static string OSAddress { get; private set; } = "";

    [ExecutableCommand]
    public static void SetupAutomatedTests(int testRunNumber, string osAddress)
    {
        TestRunNumber = testRunNumber;
        OSAddress = osAddress;
    }

    [ExecutableCommand]
    public static void SetupPerDeviceSettings(string loginId) => LoginId = loginId;

    [ExecutableCommand]
    public static void DisableAutomaticSkipTutorials() =>
        ClientSettingsProvider.ProductionSettings!.SkipTutorialsWithoutAsking = false;
}
