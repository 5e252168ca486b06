namespace Gloamcraft.Client;

/// <summary>How the guild's last chest went.</summary>
public sealed class GuildInfoChestModule : NGroup
{
    [Authored(Required = true)] private UILabel contributors;
    [Authored(Required = true)] private UILabel totalVictoryPoints;
    [Authored(Required = true)] private UILabel rewardChest;

    public void PopulateGuildHeaderWithGuildInfo(IGuildInfo guild)
    {
        var chest = guild.LastChestInfo;
        var points = chest?.battleCurrency ?? 0;
        // Who has only claimed the chest stands among the contributors too.
        contributors.Text = (chest?.contributors.FindAll(member => member.amount > 0).Count ?? 0).ToStringLookup();
        totalVictoryPoints.Text = points.ToAmountString();
        rewardChest.Text = GuildsModel.GuildSettings.GetLevelForBattleCurrency(points).ToStringLookup();
    }
}
