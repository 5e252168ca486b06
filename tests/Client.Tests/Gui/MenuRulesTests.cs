/*
 * Checks small rules of the menus: sharing out flying currency, the currency counters, the quick
 * messages in battle and the badge of the deck button. The sharing and the badge are plain static
 * calls. The others show a template on a LayoutStage, dispatch an event or set a value, step the
 * time and read what the widgets display.
 */
using System.Linq;

namespace Gloamcraft.Client.Tests;

public sealed class MenuRulesTests
{
    /// <summary>
    /// The last icon carries the remainder: 47 over 20 icons is 2 each for the first 19, which
    /// makes 38, and 9 for the last. Zero and negative amounts give no icons.
    /// </summary>
    [Theory]
    [InlineData(-3, 0, 0, 0)]
    [InlineData(0, 0, 0, 0)]
    [InlineData(7, 7, 1, 1)]
    [InlineData(20, 20, 1, 1)]
    [InlineData(47, 20, 2, 9)]
    public void Flying_currency_uses_at_most_twenty_icons(int amount, int icons, int first, int last)
    {
        int[] shares = [.. FlyingCurrency.Split(amount)];

        Assert.Equal((icons, first, last), (shares.Length, shares.FirstOrDefault(), shares.LastOrDefault()));
        // However the amount is divided, the shares must add up to it; a negative amount counts as
        // zero.
        Assert.Equal(Math.Max(amount, 0), shares.Sum());
    }

    [Fact]
    public void Currency_counter_shows_its_change_for_three_seconds()
    {
        using var stage = new LayoutStage();
        var counter = (CurrencyGroupZL)stage.Show("""
            <Object name="Counter">
              <CurrencyGroupZL currencySprite="@" balanceLabel="@Amount" diffLabel="@Change"/>
              <Object name="Amount" template="UIPrefabs/Common/OutlinedText"/>
              <Object name="Change" template="UIPrefabs/Common/OutlinedText"/>
            </Object>
            """);
        // Labels are found in the order of the template, so index 1 is the change and index 0 the
        // balance.
        var change = counter.SceneObject.GetComponentsInChildren<NLabel>()[1];
        // Steps frames of a twentieth of a second and then reads the alpha, so each call continues
        // from the time where the one before it stopped.
        float AlphaAfter(int twentieths)
        {
            stage.Host.Step(0.05, twentieths);
            return MathF.Round(change.Alpha, 2);
        }

        counter.Amount = 100;
        counter.SetAnimatedAmount(100);
        // Animating to the amount already shown is no change, so the label stays invisible.
        Assert.Equal(0, AlphaAfter(10));
        counter.SetAnimatedAmount(40);
        // The tuple is evaluated from left to right: the text at once, then the alpha after 0.35,
        // 3 - 0.35 = 2.65 and 3.15 seconds. The change is thus still opaque shortly before three
        // seconds and gone shortly after.
        Assert.Equal(("-60", 1f, 1f, 0f), (change.Label!.Text, AlphaAfter(7), AlphaAfter(46), AlphaAfter(10)));
    }

    [Fact]
    public void Currency_counters_follow_the_wallet()
    {
        using var stage = new LayoutStage();
        static string Counter(string name) => $"""
            <Object name="{name}">
              <CurrencyGroupZL currencySprite="@{name}" balanceLabel="@{name}/Amount"/>
              <Object name="Amount" template="UIPrefabs/Common/OutlinedText"/>
            </Object>
            """;
        var header = stage.Show($"""
            <Object name="Header">
              <CurrencyHeaderZl goldCurrencyButton="@Gold" premiumCurrencyButton="@Gems"/>{Counter("Gold")}{Counter("Gems")}
            </Object>
            """);
        var wallet = WalletModel.Instance;

        wallet.SoftCurrency.Amount = 350;
        wallet.HardCurrency.Amount = 7;
        // The counters are compared after this event, which tells the header that the wallet has
        // new amounts.
        wallet.Dispatch(WalletModel.ModelUpdated);
        Assert.Equal(["350", "7"], header.SceneObject.GetComponentsInChildren<NLabel>().Select(label => label.Label!.Text));
        // The wallet is a shared instance that outlives the stage, so its amounts are put back to
        // zero for later tests.
        wallet.SoftCurrency.Amount = 0;
        wallet.HardCurrency.Amount = 0;
    }

    [Fact]
    public void Quick_messages_can_be_pressed_only_while_they_are_open()
    {
        using var stage = new LayoutStage();
        var chat = stage.Show("""
            <Object name="Chat">
              <InBattleChatController width="600" height="100" openChatButton="@Open" closeChatButton="@Close"
                                      messageSelectionGroup="@Messages"/>
              <Object name="Open"><NGroup width="100" height="100" clickable="true"/></Object>
              <Object name="Close"><NGroup width="100" height="100" clickable="true"/></Object>
              <Object name="Messages"><NGroup/></Object>
            </Object>
            """);
        // Single makes the test fail if a name is missing or is used by two groups.
        NGroup Part(string name) =>
            chat.SceneObject.GetComponentsInChildren<NGroup>().Single(part => part.SceneObject.Name == name);
        (bool, float) After(string button)
        {
            Part(button).Dispatch(MouseEvents.OnClick);
            // Twelve frames are 0.6 seconds, enough for the fade to reach its end value.
            stage.Host.Step(0.05, 12);
            return (Part("Messages").Enabled, Part("Messages").Alpha);
        }

        // The clicks happen in this order on one chat. The first hits the closed message group
        // itself and must not open it; Enabled is checked beside Alpha because an invisible group
        // could still take clicks.
        Assert.Equal([(false, 0f), (true, 1f), (false, 0f)], [After("Messages"), After("Open"), After("Close")]);
    }

    /// <summary>
    /// New cards go first only when the player knows upgrades; otherwise upgrades do. If one count
    /// is zero the other is shown, and with both at zero there is no badge.
    /// </summary>
    [Theory]
    [InlineData(2, 3, true, "ui_ntf_badge 2")]
    [InlineData(2, 3, false, "ui_notification_green 3")]
    [InlineData(0, 3, true, "ui_notification_green 3")]
    [InlineData(2, 0, false, "ui_ntf_badge 2")]
    [InlineData(0, 0, true, null)]
    public void Deck_badge_shows_new_cards_before_upgrades(int unseen, int upgradable, bool knowsUpgrades, string? shown)
    {
        var badge = EditDeckNotificationBase.CardsBadge(unseen, upgradable, knowsUpgrades);

        Assert.Equal(shown, badge.HasAmount ? $"{badge.SpriteName} {badge.Amount}" : null);
    }
}
