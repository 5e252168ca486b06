using System.Linq;
using Gloamcraft.Client;
using Gloamcraft.Protocol;
using Gloamcraft.Server;

namespace Gloamcraft.Game.Tests;

/// <summary>The screens for finding, founding and leading a guild, where things do not go smoothly.</summary>
public sealed class GuildHallTests
{
    private static GuildsModel Guilds => GuildsModel.Instance;

    [Fact]
    public void A_search_waits_for_the_typing_follows_its_filters_and_survives_refusals() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false }).Wait("Battle");
        int Searches() => play.Mishaps.Steps.Count(step => step == new ServerStep("world", Handlers.SearchGuilds.Code));

        play.OpenSearch().Tap("Bar/Field").Type("er").Wait("Ember Court").Wait("Lantern Keepers").Gone("Mossy Hollow");
        Assert.Equal(1, Searches());
        play.Tap("Bar/Filter").Tap("Filters/Location").Tap("International (INT)").Tap("Filters/Find").Gone("Ember Court")
            .Wait("Lantern Keepers");
        play.Mishaps.Plan("world", Handlers.SearchGuilds.Code, MishapKind.Refuse);
        play.Tap("Bar/Field").Type("x").Until(() => Searches() == 3, "the search").Step(1).Gone("Bar/Spinner")
            .Wait("Lantern Keepers");

        play.Mishaps.Plan("world", Handlers.JoinGuild.Code, MishapKind.Refuse);
        play.Tap("Lantern Keepers").Tap("Mark").Tap("Join").Wait("You could not join*").Back().Tap("Bar/Cancel")
            .Wait("Your bookmarks");
        play.Tap("Lantern Keepers").Tap("Join").PopupsAreGone().InGuildChat().Home().HasSettled();
    });

    [Fact]
    public void A_guild_is_founded_for_gems_by_who_lacks_the_gold_and_ended_after_two_questions() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false }).Wait("Battle");
        int gems = play.ChangeOnServer(
            player => player.PayGold(player.Wallet.softCurrency - 999) ? player.Wallet.hardCurrency : 0);
        play.Step(1).OpenForm().Tap("Found/Button").Wait("Your guild needs a name.");
        play.Tap("Form/Name").Type("[ff0000]Red Owls of Doom").Tap("Form/Description").Type("Hoot").Tap("Found/Button");
        play.Tap("GuildConfirmationPopup/Found/Button").PopupsAreGone().InGuildChat();
        Assert.Equal("[ff0000]Red Owls", Guilds.MyGuild!.Name);
        Assert.Equal((999, gems - Client.Game.Settings.EconomySettings!.GoldToGems(1000)),
            (WalletModel.Instance.SoftCurrency.Amount, WalletModel.Instance.HardCurrency.Amount));

        play.Mates(1).OpenMembers().Tap("Leave").Tap("I see").Manage(1, "Demote").Wait("You cannot change your own rank.");
        play.Manage(2, "Remove").Tap("AlertPopup/Confirm").Gone("Mate 1");
        play.Tap("Leave").Tap("AlertPopup/Confirm").Wait("End the guild?");
        Assert.True(Guilds.IsInGuild);
        play.Tap("End it").PopupsAreGone().Home().HasSettled();
        Assert.True(Guilds.UserGuildEffort.WasInGuild);
    });
}
