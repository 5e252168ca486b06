namespace Gloamcraft.Client;

/// <summary>Advice to read while a battle is sought or left.</summary>
public static class BattleHints
{
    public static string Text(int number) =>
        NLocalization.Get("battle_messages_mechanics_settings_hint_" + number.ToStringLookup());
}
