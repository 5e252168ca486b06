namespace Gloamcraft.Models;

/// <summary>Provides the version of the running build.</summary>
public partial class VersionManager : BaseWizardModel<VersionManager>
{
    public string GetCurrentVersion() => $"{AppInfo.I?.BranchName}-{AppInfo.I?.BundleVersionCode}";

    /// <summary>Sets the text of the label, which stays hidden.</summary>
    public void SetVersionString(NLabel? label)
    {
        if (!label.Alive())
        {
            EngineLog.Info("No version label was given");
            return;
        }
        label!.Label!.Text = GetCurrentVersion();
        label.Visible = false;
    }
}
