namespace Gloamcraft.Client;

/// <summary>The chat with the support desk.</summary>
[Shell]
public sealed class HelpshiftPopup : Popup
{
    [Shell] public static HelpshiftPopup? Show() => null;
}
