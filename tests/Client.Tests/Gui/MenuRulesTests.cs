using System.Linq;

namespace Gloamcraft.Client.Tests;

public sealed class MenuRulesTests
{
    [Theory]
    [InlineData(-3, 0, 0, 0)]
    [InlineData(0, 0, 0, 0)]
    [InlineData(7, 7, 1, 1)]
    [InlineData(20, 20, 1, 1)]
    [InlineData(47, 20, 2, 9)]
    public void An_amount_flies_in_twenty_icons_at_most(int amount, int icons, int first, int last)
    {
        int[] shares = [.. FlyingCurrency.Split(amount)];

        Assert.Equal((icons, first, last), (shares.Length, shares.FirstOrDefault(), shares.LastOrDefault()));
        Assert.Equal(Math.Max(amount, 0), shares.Sum());
    }

    [Theory]
    [InlineData(2, 3, true, "ui_ntf_badge 2")]
    [InlineData(2, 3, false, "ui_notification_green 3")]
    [InlineData(0, 3, true, "ui_notification_green 3")]
    [InlineData(2, 0, false, "ui_ntf_badge 2")]
    [InlineData(0, 0, true, null)]
    public void The_deck_counts_new_cards_before_upgrades(int unseen, int upgradable, bool knowsUpgrades, string? shown)
    {
        var badge = EditDeckNotificationBase.CardsBadge(unseen, upgradable, knowsUpgrades);

        Assert.Equal(shown, badge.HasAmount ? $"{badge.SpriteName} {badge.Amount}" : null);
    }
}
