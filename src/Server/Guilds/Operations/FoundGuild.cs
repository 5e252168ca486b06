using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Founds a guild for its price in gold, or for the equivalent in gems.</summary>
internal sealed class FoundGuild() : PlayerOperation<CreateClanRequest, CreateClanResponse>(Handlers.CreateGuild)
{
    protected override CreateClanResponse? Answer(CreateClanRequest request, Player player, Transaction transaction)
    {
        var price = Guild.RulesOf(transaction).CostToCreateGuild;
        if (request.currency != price.Type)
            price = transaction.Mechanics.EconomySettings?.GoldToGems(price) ?? price;
        var profile = new GuildProfile(
            request.name, request.description, request.badgeId, request.type, request.requiredLevel, request.countryCode);
        var isPaid = (request.currency, request.expectedPrice) == (price.Type, price.Amount)
            && (price.Type == CurrencyType.Soft ? player.PayGold(price.Amount) : player.PayGems(price.Amount));
        return isPaid && Guild.Found(player, profile) is { } guild
            ? new CreateClanResponse { status = SimpleStatus.Success, clan = guild.DescribeTo(player) }
            : null;
    }
}
