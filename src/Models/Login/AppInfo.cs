namespace Gloamcraft.Models;

/// <summary>Information about this build.</summary>
public sealed class AppInfo : SingletonDataAssetResources<AppInfo>
{
    [Authored] private string bundleIdentifier = "";
    [Authored] private string bundleVersion = "";
    [Authored] private string versionCode = "";
    [Authored] private string branchName = "";
    [Authored] private string commitHash = "";
    [Authored] private string buildConfigurationName = "";
    [Authored] private string buildUniqueId = "";

    public string BundleIdentifier { get => bundleIdentifier; set => bundleIdentifier = value; }
    public string BundleVersion { get => bundleVersion; set => bundleVersion = value; }
    public string BundleVersionCode { get => versionCode; set => versionCode = value; }
    public string BranchName { get => branchName; set => branchName = value; }
    public string CommitHash { get => commitHash; set => commitHash = value; }
    public string BuildConfigurationName { get => buildConfigurationName; set => buildConfigurationName = value; }
    public string BuildUniqueId { get => buildUniqueId; set => buildUniqueId = value; }

    public static void Check(object value, Action<object, string> report)
    {
        const int Expected = VersionSettingsZL.ProgramVersion;
        if (value is AppInfo info && info.versionCode != $"{Expected}")
            report(info, $"The versionCode is {info.versionCode}, but VersionSettingsZL.ProgramVersion is {Expected}.");
    }

    public string PrintBuildInformation() => string.Join('\n',
        $"Bundle identifier = {BundleIdentifier}", $"Version = {BundleVersion}", $"Version code = {BundleVersionCode}",
        $"Branch = {BranchName}", $"Commit = {CommitHash}", $"Build configuration = {BuildConfigurationName}",
        $"Build ID = {BuildUniqueId}");
}
