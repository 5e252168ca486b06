namespace Gloamcraft.Client;

/// <summary>The sign at the start of a battle, and its result.</summary>
[Shell]
public static class BattleEndedPopup
{
    public static void ShowStartBattle()
    {
    }
}
