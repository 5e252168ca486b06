namespace Gloamcraft.Client;

/// <summary>What a device of this kind can draw.</summary>
[Shell]
public partial class QualitySetup : NSettings<QualitySetup>;
