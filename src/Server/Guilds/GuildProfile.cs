using System.Diagnostics.CodeAnalysis;
using System.Linq;
using Gloamcraft.Protocol;
using GuildSettings = Gloamcraft.Battle.GuildSettings;

namespace Gloamcraft.Server;

/// <summary>The data of a guild that its founder chooses and its leaders can change.</summary>
/// <param name="Country">A code of two letters, or <see cref="International"/>.</param>
internal sealed record GuildProfile(
    string? Name, string? Description, int Emblem, ClanType Type, int RequiredLevel, string? Country)
{
    public const string International = "--";

    public bool IsValid(Transaction transaction)
    {
        var rules = Guild.RulesOf(transaction);
        return IsText(Name, GuildSettings.LongestName) && IsText(Description, GuildSettings.LongestDescription)
            && VisibleText.IsName(Name) && Emblem >= rules.MinimumEmblemId && Emblem <= rules.MaximumEmblemId
            && Type is ClanType.PublicClan or ClanType.PrivateClan or ClanType.ClosedClan
            && RequiredLevel >= rules.LevelToUnlockGuilds && RequiredLevel <= transaction.Mechanics.LevelSettings?.MaxLevel
            && (Country == International || Country is { Length: 2 } && Country.All(char.IsAsciiLetterUpper));
    }

    public void WriteInto(ClanInfo info)
    {
        info.name = Name;
        info.description = Description;
        info.badgeId = Emblem;
        info.type = Type;
        info.requiredLevel = RequiredLevel;
        info.countryCode = Country;
    }

    private static bool IsText([NotNullWhen(true)] string? text, int longest) =>
        !string.IsNullOrWhiteSpace(text) && text.Length <= longest;
}
