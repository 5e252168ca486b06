using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>Provides card texts and messages in the player's language.</summary>
public sealed class LocalizedBattleTexts : IBattleTexts
{
    public int LanguageId => NLocalization.Instance.CurrentLanguage.LanguageInfo.Id;

    public IFormatProvider Numbers => NLocalization.Numbers;

    public string Get(string key, params object[] values) => NLocalization.Get(
        key, Array.ConvertAll(values, static value => Convert.ToString(value, NLocalization.Numbers) ?? ""));

    public string GetOr(string key, string otherwise) => NLocalization.Get(key, failSafe: otherwise);
}
