/*
 * Static ways into the deck editor's popup, by wizard type or for a live event; `Instance` is
 * null.
 */
namespace Gloamcraft.Client;

/// <summary>Where the player builds a deck.</summary>
[Shell]
public partial class EditDeckController : Popup
{
    public static EditDeckController? Instance => null;

    public static EditDeckController Show(WizardType wizardType) => null!;

    public static EditDeckController ShowLiveEvent() => null!;
}
