namespace Gloamcraft.Client;

/// <summary>Versions of program, settings and content.</summary>
[Shell]
public partial class VersionManager : BaseWizardModel<VersionManager>;
