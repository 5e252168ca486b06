using Gloamcraft.Client;

namespace Gloamcraft.Game.Tests;

/// <summary>Steps that open the screens about guilds.</summary>
internal static class HallPlay
{
    public static Play OpenGuilds(this Play play) =>
        play.Home().Tap("Navigation/Guilds").Until(() => MainMenuController.IsOnGuildScreen, "guilds");

    public static Play OpenSearch(this Play play) => play.OpenGuilds().Tap("Head/Search").Wait("Bar/Field");

    public static Play OpenForm(this Play play) => play.OpenGuilds().Tap("Create a guild");

    public static Play OpenOwnGuild(this Play play) => play.OpenGuilds().Tap("Head/Mine").Wait("Leave");

    public static Play OpenMembers(this Play play) => play.OpenOwnGuild().Tap("GuildInfoPopup/Buttons/ItemRenderer001");

    /// <summary>Presses one of the leader's buttons in the member's row.</summary>
    public static Play Manage(this Play play, int place, string button) =>
        play.Step(1).Tap($"Expand#{place}").Step(0.5).Tap(button);

    public static Play PopupsAreGone(this Play play) =>
        play.Until(() => !PopupManager.Instance.IsAnyPopupOpened, "the popups to close");
}
