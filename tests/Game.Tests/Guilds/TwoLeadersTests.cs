using System.Linq;
using Gloamcraft.Platform;
using Gloamcraft.Protocol;

namespace Gloamcraft.Game.Tests;

/// <summary>Tests two whole programs with the mouse: all ways into a guild, changes of rank, and leaving it.</summary>
public sealed class TwoLeadersTests
{
    private static readonly string[] Names = ["Ada", "Bo"];

    private static GuildsModel Guilds => GuildsModel.Instance;

    [Fact]
    public void Two_clients_see_the_same_guild_after_each_step_and_a_restart() => FreshProgram.Run(() => ProgramPair.Perform(
        pair => FreshProgram.Start(() =>
        {
            Services.SocialNetwork = new ScriptedNetwork(Names[pair.Part], Names[1 - pair.Part]);
            using var play = pair.Start();
            SocialNetworkModel.Instance.LinkAndLoginWithSocialNetwork(SocialNetworkType.FACEBOOK, linkUser: true);
            new Story(play, pair).Tell();
            return View();
        }),
        pair => FreshProgram.Start(() =>
        {
            using var play = pair.Start().Until(
                () => Guilds.IsInGuild == (Guilds.MyGuild != null) && !SessionZl.GameworldServer.AwaitsServer, "the guild");
            return View();
        }),
        server => ScriptedCircle.Enrol(server, Names)));

    private static string View() =>
        ProgramPair.GuildView() + string.Concat(Guilds.BookmarkedGuilds.Select(guild => "\nbookmark " + guild.Tag));

    private sealed class Story(Play play, ProgramPair pair)
    {
        private int step;

        public void Tell()
        {
            var other = long.Parse(pair.Meet(play, "hello", $"{UserModel.Instance.UserId}"));
            Founder(Found);
            Guest(() => Find().Tap("Mark").Until(() => Guilds.BookmarkedGuilds.Count == 1, "the bookmark"));
            Guest(() => play.Tap("Join").Wait("Request sent"));
            Founder(() => play.OpenMembers().Tap("Decline").Gone("Waiting to join"));
            Guest(() => play.Tap("Join").Wait("Request sent"));
            Founder(() => play.Tap("Accept").Until(() => Guilds.Members!.Count == 2, "the newcomer"), agree: true);
            Founder(() => play.Manage(2, "Promote").Wait("Co-leader"), agree: true);
            Founder(() => play.Manage(2, "Demote").Gone("Co-leader"), agree: true);
            Founder(() => play.Manage(2, "Remove").Tap("AlertPopup/Confirm")
                .Until(() => Guilds.Members!.Count == 1, "the removal"));
            Guest(() => play.Until(() => !Guilds.IsInGuild, "the news"));

            Founder(() => Guilds.InviteUserToGuild(other, _ => { }));
            Guest(() => play.OpenGuilds().Tap("Head/For you").Tap("View").Tap("See invitation").Tap("Accept")
                .InGuildChat(), agree: true);
            Guest(() => play.OpenOwnGuild().Tap("Leave").Tap("AlertPopup/Confirm").PopupsAreGone());
            Founder(() => play.OpenOwnGuild().Tap("Mark").Tap("Type/Down").Tap("Save").Wait("Public"));
            Guest(() => play.OpenSearch().Tap("Owls").Tap("Join").InGuildChat(), agree: true);

            Founder(() => play.OpenMembers().Manage(2, "Promote").Wait("Co-leader").Manage(2, "Promote").Tap("Hand over")
                .Until(() => Guilds.MyRole == ClanRole.ClanColeader, "the step down"), agree: true);
            Founder(() => play.Tap("Leave").Tap("AlertPopup/Confirm").PopupsAreGone());
            Guest(() => play.Until(() => Guilds is { MyRole: ClanRole.ClanLeader, Members.Count: 1 }, "the lead"));
        }

        private void Found()
        {
            play.OpenForm().Tap("Change emblem").Tap("Emblems/ItemRenderer005").Tap("Take this one").Tap("Form/Name").Type("Owls")
                .Tap("Form/Description").Type("Hoot").Tap("Type/Up").Tap("Found/Button").Wait("Create this guild?")
                .Tap("GuildConfirmationPopup/Found/Button").InGuildChat();
            Assert.Equal((6, ClanType.PrivateClan), (Guilds.MyGuild!.Emblem.Id, Guilds.MyGuild.Type));
        }

        private Play Find() => play.OpenSearch().Tap("Bar/Field").Type("owl").Wait("Guilds found").Tap("Owls");

        private void Founder(Action action, bool agree = false) => Turn(0, action, agree);

        private void Guest(Action action, bool agree = false) => Turn(1, action, agree);

        private void Turn(int part, Action action, bool agree)
        {
            if (pair.Part == part)
                action();
            pair.Meet(play, $"step {++step}");
            if (agree)
                pair.Agree(play, $"view {step}", ProgramPair.GuildView);
        }
    }
}
