namespace Gloamcraft.Client;

/// <summary>The chest slots of the main screen.</summary>
[Shell]
public class ChestPanelController : Addon<NGroup>;
