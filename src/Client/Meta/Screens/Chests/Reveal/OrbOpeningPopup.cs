namespace Gloamcraft.Client;

/// <summary>Reveals what a chest held.</summary>
[Shell]
public class OrbOpeningPopup : Popup;
