namespace Gloamcraft.Client;

[Shell]
public static partial class LanguageUtil
{
    [Shell] public static bool IsRightToLeftLanguageActive => false;

    /// <summary>The code of the language that the player has chosen.</summary>
    [Shell] public static string GetCachedLanguageCode() => "en";
}
