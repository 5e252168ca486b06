namespace Gloamcraft.Client;

/// <summary>Opens a gift or a victory chest.</summary>
[Shell]
public class ClaimChestPopup : Popup;
