namespace Gloamcraft.Battle;

/// <summary>The tuning of a bot.</summary>
[Shell]
public partial class BrainMechanicsSettings : SerializableSettings;
