namespace Gloamcraft.Client;

/// <summary>The source of every text that the player reads.</summary>
[Shell]
public partial class NLocalization
{
    /// <summary>The text for a key, with the colon added before parameters are filled in.</summary>
    [Shell]
    public static string Get(
        string? key, IReadOnlyList<string>? parameters = null, string? failSafe = null, bool fromDefaultLocale = false, bool addColon = false) =>
        (failSafe ?? key ?? "") + (addColon ? ":" : "");
}

[Shell]
public static partial class LanguageUtil
{
    [Shell] public static bool IsRightToLeftLanguageActive => false;
}
