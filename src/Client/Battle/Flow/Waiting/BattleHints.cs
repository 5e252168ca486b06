namespace Gloamcraft.Client;

/// <summary>Hints that are shown while the player waits for a battle or leaves one.</summary>
public static class BattleHints
{
    public static string Text(int number) =>
        NLocalization.Get("battle_messages_mechanics_settings_hint_" + number.ToStringLookup());
}
