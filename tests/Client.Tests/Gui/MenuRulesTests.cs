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

    [Fact]
    public void A_small_counter_shows_its_change_for_three_seconds()
    {
        using var stage = new LayoutStage();
        var counter = (CurrencyGroupZL)stage.Show("""
            <Object name="Counter">
              <CurrencyGroupZL currencySprite="@" balanceLabel="@Amount" diffLabel="@Change"/>
              <Object name="Amount" template="UIPrefabs/Common/OutlinedText"/>
              <Object name="Change" template="UIPrefabs/Common/OutlinedText"/>
            </Object>
            """);
        var change = counter.SceneObject.GetComponentsInChildren<NLabel>()[1];
        float AlphaAfter(int twentieths)
        {
            stage.Host.Step(0.05, twentieths);
            return MathF.Round(change.Alpha, 2);
        }

        counter.Amount = 100;
        counter.SetAnimatedAmount(100);
        Assert.Equal(0, AlphaAfter(10));
        counter.SetAnimatedAmount(40);
        Assert.Equal(("-60", 1f, 1f, 0f), (change.Label!.Text, AlphaAfter(7), AlphaAfter(46), AlphaAfter(10)));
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
