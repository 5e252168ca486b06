namespace Gloamcraft.Client;

[Shell]
public static partial class LanguageUtil
{
    [Shell] public static bool IsRightToLeftLanguageActive => false;
}
