namespace Gloamcraft.Client;

/// <summary>Shows the result of the guild's last chest.</summary>
public sealed class GuildInfoChestModule : NGroup
{
    [Authored(Required = true)] private UILabel contributors;
    [Authored(Required = true)] private UILabel totalVictoryPoints;
    [Authored(Required = true)] private UILabel rewardChest;

    public void PopulateGuildHeaderWithGuildInfo(IGuildInfo guild)
    {
        var chest = guild.LastChestInfo;
        var points = chest?.battleCurrency ?? 0;
        // The list of contributors also includes members who have only claimed the chest, so those are not counted.
        contributors.Text = (chest?.contributors.FindAll(member => member.amount > 0).Count ?? 0).ToStringLookup();
        totalVictoryPoints.Text = points.ToAmountString();
        rewardChest.Text = GuildsModel.GuildSettings.GetLevelForBattleCurrency(points).ToStringLookup();
    }
}
