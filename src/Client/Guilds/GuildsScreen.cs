/*
 * Connects the guild screen's two buttons to their popups and gives its tabs a common base,
 * through which a tab finds the screen among its parents and can set the header when it is
 * selected.
 */
namespace Gloamcraft.Client;

/// <summary>The guilds' screen of the main menu.</summary>
[Shell]
public class GuildsScreen : MenuScreenController
{
    [Authored(Required = true)] private NComponent createGuildButton;
    [Authored(Required = true)] private NComponent clanHeaderInfoGroup;

    public void SetGuildHeaderActive(bool clanInfoHeader, bool cardsRequestButton, bool createGuild, bool guildEventWidget)
    {
    }

    protected override void EngineStart()
    {
        base.EngineStart();
        this.OnButton(createGuildButton, "UI_GUILD_CREATE_GUILD", () => CreateGuildPopup.ShowInCreateMode());
        // Show runs only if the player has a guild. The comparison with null just makes the call
        // an operand of &&, and the result is discarded.
        this.OnButton(clanHeaderInfoGroup, "UI_GUILD_HEADER_INFO", () => _ = GuildsModel.Instance.MyGuild is { } guild && GuildInfoPopup.Show(guild) != null);
    }
}

[Shell]
public abstract class GuildBaseTab : UITab
{
    protected GuildsScreen? guildScreen => this.FindComponentInParents<GuildsScreen>(false);

    protected virtual void InitializeGuildHeaderOnSelected()
    {
    }
}
