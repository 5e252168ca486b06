/*
 * Answers with a key's text, or drops the loaded vocabularies and localizes the labels again.
 */
namespace Gloamcraft.Framework;

public static class LocalizationCommands
{
    [ExecutableCommand]
    public static string Localize(string key) => NLocalization.Get(key);

    [ExecutableCommand]
    public static void LocalizationReload() => NLocalization.Instance.Reinitialize();
}
