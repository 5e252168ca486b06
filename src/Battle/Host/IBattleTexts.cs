namespace Gloamcraft.Battle;

/// <summary>Localized texts.</summary>
public interface IBattleTexts
{
    int LanguageId => 0;

    string Get(string key, params object[] values) => key;

    /// <summary>For a text that few cards have.</summary>
    string GetOr(string key, string otherwise) => Get(key) is { Length: > 0 } text ? text : otherwise;
}

/// <summary>The texts of cards and messages; the client puts the localization here.</summary>
public static class BattleTexts
{
    public static IBattleTexts Current { get; set; } = new NoTexts();

    public static string Get(string key, params object[] values) => Current.Get(key, values);

    private sealed class NoTexts : IBattleTexts;
}
