namespace Gloamcraft.Client;

/// <summary>Celebrates a new level.</summary>
[Shell]
public class LevelUpPopup : Popup
{
    public static LevelUpPopup? Show(int level) => null;
}
