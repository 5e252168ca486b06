using System.Globalization;

namespace Gloamcraft.Battle;

/// <summary>Localized texts.</summary>
public interface IBattleTexts
{
    int LanguageId => 0;

    /// <summary>The number format of the language.</summary>
    IFormatProvider Numbers => CultureInfo.InvariantCulture;

    string Get(string key, params object[] values) => key;

    /// <summary>Returns <paramref name="otherwise"/> when the key has no text. Only a few cards have such texts.</summary>
    string GetOr(string key, string otherwise) => Get(key) is { Length: > 0 } text ? text : otherwise;
}

/// <summary>The source of card and message texts. The client sets it to its localization.</summary>
public static class BattleTexts
{
    public static IBattleTexts Current { get; set; } = new NoTexts();

    public static IFormatProvider Numbers => Current.Numbers;

    public static string Get(string key, params object[] values) => Current.Get(key, values);

    private sealed class NoTexts : IBattleTexts;
}
