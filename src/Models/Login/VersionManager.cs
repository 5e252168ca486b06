namespace Gloamcraft.Models;

/// <summary>Tells which build is running.</summary>
public partial class VersionManager : BaseWizardModel<VersionManager>
{
    public string GetCurrentVersion() => $"{AppInfo.I?.BranchName}-{AppInfo.I?.BundleVersionCode}";

    /// <summary>The label has the text but stays hidden.</summary>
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
