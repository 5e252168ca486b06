namespace Gloamcraft.Framework;

/// <summary>Which languages there are.</summary>
[Shell]
public partial class LocalizationSettings : NSettings<LocalizationSettings>;
