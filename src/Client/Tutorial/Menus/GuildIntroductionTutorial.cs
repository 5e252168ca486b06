using System.Collections;

namespace Gloamcraft.Client;

/// <summary>
/// When the guild screen is first opened, shows a page that explains guilds instead of its content. A click closes the page.
/// </summary>
public sealed class GuildIntroductionTutorial : MainMenuTutorial
{
    [Authored(Required = true)] private NComponent intorductionComponent;
    [Authored(Required = true)] private UILabel lblCardDonationSubtitle, lblGuildEventSubtitle;

    /// <summary>The screen must set this before the tutorial starts.</summary>
    public NComponent? GuildScreenContent { get; set; }

    /// <summary>Called when the page has been shown or hidden.</summary>
    public Action? PageToggled { get; set; }

    public override bool CanStartTutorial => base.CanStartTutorial && Model.AreAllTutorialBattlesFinished;

    protected override IEnumerator TutorialFlow()
    {
        var rules = GuildsModel.GuildSettings;
        lblCardDonationSubtitle.Text =
            NLocalization.Get("guild_introduction_card_donation_subtitle", [rules.LevelToUnlockDonations.ToStringLookup()]);
        lblGuildEventSubtitle.Text =
            NLocalization.Get("guild_introduction_guild_event_subtitle", [rules.LevelToUnlockChests.ToStringLookup()]);
        ShowPage(true);
        SafeSubscribe(intorductionComponent, MouseEvents.OnClick, EndTutorial);
        yield break;
    }

    protected override void OnTutorialEnded()
    {
        base.OnTutorialEnded();
        ShowPage(false);
    }

    private void ShowPage(bool shown)
    {
        intorductionComponent.VisibleEnabledAndIncludeInLayout = shown;
        GuildScreenContent?.VisibleEnabledAndIncludeInLayout = !shown;
        intorductionComponent.Parent?.ForceResize();
        PageToggled?.Invoke();
    }
}
