namespace Gloamcraft.Client;

/// <summary>The live event that the player has entered.</summary>
[Shell]
public class LiveEventScreen : Popup
{
    public static LiveEventScreen? Show() => null;

    public static LiveEventScreen? ShowAfterBattle(BattleEndArgs battle) => null;
}
