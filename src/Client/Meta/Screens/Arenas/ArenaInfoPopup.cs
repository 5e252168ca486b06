namespace Gloamcraft.Client;

/// <summary>The arenas, page by page.</summary>
[Shell]
public class ArenaInfoPopup : Popup
{
    public static ArenaInfoPopup? Show(int shownArena, int focusArena) => null;
}
