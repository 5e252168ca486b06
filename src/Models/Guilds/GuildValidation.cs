using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;
using GuildSettings = Gloamcraft.Battle.GuildSettings;

namespace Gloamcraft.Models;

/// <summary>Checks inputs before they are sent to the server.</summary>
public static class GuildValidation
{
    public const int NameMaximumLength = GuildSettings.LongestName;
    public const int DescriptionMaximumLength = GuildSettings.LongestDescription;

    public static readonly Validator<string?> NameValidator =
        new Validator<string?>().IsNotEmpty().HaveNoMoreThan(NameMaximumLength);

    public static readonly Validator<string?> DescriptionValidator =
        new Validator<string?>().IsNotEmpty().HaveNoMoreThan(DescriptionMaximumLength);

    private static GuildSettings Rules => GuildsModel.GuildSettings;

    public static bool CanDonate(CardRequestInfo request, int count = 1) => ObstacleTo(request, count) == DonationObstacle.None;

    /// <param name="error">The reason in the player's language.</param>
    public static bool CanDonate(CardRequestInfo request, [NotNullWhen(false)] out string? error, int count = 1)
    {
        error = ObstacleTo(request, count) switch
        {
            DonationObstacle.OwnRequest => NLocalization.Get("guild_card_request_error_self"),
            DonationObstacle.NoCards => NLocalization.Get("guild_card_request_error_no_cards"),
            DonationObstacle.DailyLimit => NLocalization.Get("guild_card_request_error_daily_limit"),
            DonationObstacle.RequestLimit => NLocalization.Get("guild_card_request_error_request_limit", [LimitOf(request)]),
            DonationObstacle.RequestFull => NLocalization.Get("guild_card_request_error_full"),
            _ => null,
        };
        return error == null;
    }

    public static bool CanClaimGuildChest(ClanChestInfo chest) =>
        GuildsModel.Instance.MyMemberInfo is { } me && Rules.CanClaimChest(chest, me);

    private static DonationObstacle ObstacleTo(CardRequestInfo request, int count) => Rules.CheckDonation(
        request, UserModel.Instance.UserId, UserModel.Instance.Level,
        CardModel.Instance.GetSpellDefintion((SpellType)request.spellType)?.Count - count ?? -1,
        GuildsModel.Instance.MyMemberInfo?.dailyDonations);

    private static string LimitOf(CardRequestInfo request) => Rules
        .GetDonationLimitPerRequest(UserModel.Instance.Level, GuildSettings.RarityOf((SpellType)request.spellType))
        .ToString(CultureInfo.InvariantCulture);
}
