using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// What the <see cref="ComputerPlayers"/> do in their guilds. The same rules apply to them as to people. Everything depends on
/// stored times, so they catch up on what they missed while the server was off. The built-in server stops with the game.
/// </summary>
[StoredAs("ComputerPlayerRoutine")]
internal sealed class ComputerPlayerRoutine : Feature, IListener<AnswerAwaited>
{
    private const long ApplicationDelay = 10 * UnixTime.Second, ChallengeDelay = 5 * UnixTime.Second;

    /// <summary>
    /// The delay if another person is online who could accept the challenge. It is slightly shorter than a challenge lasts.
    /// </summary>
    private const long ChallengeDelayForPeople = 25 * UnixTime.Second;
    private const long DonationInterval = 20 * UnixTime.Minute;
    private const int OpenCardRequests = 2, ChestPointsADay = 30;

    /// <summary>How often the computer players act while nobody waits for them.</summary>
    private const long IdleInterval = UnixTime.Minute;

    private readonly SortedSet<long> dueTimes = [];
    private long lastLook = long.MinValue / 2;
    private bool hasInvitations = true;

    /// <summary>They have to add their points to a guild chest before <see cref="Guilds"/> ends it.</summary>
    public override int Order => -1;

    public void Handle(AnswerAwaited awaited)
    {
        var now = awaited.Transaction.Now;
        awaited.Transaction.Afterwards(() =>
        {
            dueTimes.UnionWith([now + ChallengeDelay, now + ApplicationDelay, now + ChallengeDelayForPeople]);
            hasInvitations = true;
        });
    }

    public override void Tick(Transaction transaction)
    {
        var now = transaction.Now;
        if (dueTimes.RemoveWhere(time => time <= now) == 0 && Math.Abs(now - lastLook) < IdleInterval)
            return;
        lastLook = now;
        var ids = ComputerPlayers.Ids(transaction);
        if (ids.Count == 0)
            return;
        if (hasInvitations)
            AcceptInvitations(transaction, ids);
        hasInvitations = false;
        foreach (var guild in Guild.All(transaction))
        {
            var computers = guild.Members.Select(member => member.userId).Where(ids.Contains).ToList();
            if (computers.Count > 0)
                new GuildRoutine(transaction, guild, computers).Work();
        }
    }

    private static void AcceptInvitations(Transaction transaction, IEnumerable<long> ids)
    {
        foreach (var player in ids.Select(transaction.Find).OfType<Player>())
        {
            var invitations = GuildAffairs.Of(player).Invitations;
            foreach (var invitation in invitations.ToList())
            {
                if (Guild.Find(transaction, invitation.Tag)?.AcceptInvitation(player) == true)
                    transaction.Server.Chat.Greet(transaction, invitation.Tag, player);
            }
            invitations.Clear();
        }
    }

    /// <summary>The computer players' actions in one guild at one time.</summary>
    private sealed class GuildRoutine(Transaction transaction, Guild guild, List<long> computers)
    {
        private long Now => transaction.Now;

        /// <summary>The guild's computer players in random order.</summary>
        private IEnumerable<Player> Anybody => computers.Shuffled(transaction.Random).Select(id => transaction.Find(id)!);

        public void Work()
        {
            AcceptChallenges();
            if (!computers.Contains(guild.LeaderId))
                return;
            AcceptApplications();
            foreach (var request in guild.CardRequests.Where(request => !computers.Contains(request.userId)))
                GiveTo(request);
            AskForCards();
            FillChest();
        }

        private void AcceptChallenges()
        {
            foreach (var challenge in FriendlyBattles.OpenIn(transaction).ToList())
            {
                if (challenge.userInfo!.clanTag == guild.Tag && Now >= challenge.time + DelayFor(challenge.userInfo.userId))
                    FriendlyBattles.Accept(MatchFor(challenge.userInfo), default, challenge.userInfo.userId);
            }
        }

        private long DelayFor(long challenger)
        {
            var others = guild.Members.Select(member => member.userId).Except(computers).Where(id => id != challenger);
            return others.Any(transaction.Server.World.IsOnline) ? ChallengeDelayForPeople : ChallengeDelay;
        }

        private Player MatchFor(UserInfo challenger) => Anybody.MinBy(player => Math.Abs(player.Info.level - challenger.level))!;

        private void AcceptApplications()
        {
            foreach (var application in guild.Applications.Where(one => Now >= one.timestamp + ApplicationDelay).ToList())
            {
                var leader = transaction.Find(guild.LeaderId)!;
                if (!guild.AnswerApplication(leader, application.userId, true))
                    guild.AnswerApplication(leader, application.userId, false);
            }
        }

        private void GiveTo(CardRequestInfo request)
        {
            var given = request.donations.Count(donation => computers.Contains(donation.donorUserId));
            var due = request.timestamp + (given + 1) * DonationInterval;
            while (due <= Now && guild.IsOpenAt(request, due) && Anybody.Any(donor => Give(donor, request, due)))
                due += DonationInterval;
        }

        /// <summary>Computer players open no chests, so a donor without a spare copy is granted one first.</summary>
        private bool Give(Player donor, CardRequestInfo request, long moment)
        {
            if (donor.Card(request.spellType) is not { count: > 0 })
                donor.Grant(Rewards.Cards((SpellType)request.spellType, 1));
            return guild.Donate(donor, request, moment);
        }

        /// <summary>Asks only for cards that every player has from the start.</summary>
        private void AskForCards()
        {
            var open = guild.CardRequests.Where(request => computers.Contains(request.userId) && guild.IsOpenAt(request, Now))
                .Select(request => (SpellType)request.spellType).ToList();
            var cards = transaction.Mechanics.RegistrationSettings!.StartingCards.Except(open);
            foreach (var card in cards.Shuffled(transaction.Random).Take(OpenCardRequests - open.Count))
                _ = Anybody.Any(player => guild.RequestCard(player, (int)card));
        }

        private void FillChest()
        {
            var chest = guild.Chest;
            var days = (double)(Math.Min(Now, chest.endTime) - chest.startTime) / UnixTime.Day;
            var missing = (int)Math.Ceiling(days * ChestPointsADay) - computers.Sum(id => chest.ContributionOf(id)?.amount ?? 0);
            if (missing <= 0)
                return;
            guild.Info.battlesPlayed += missing;
            guild.AddChestPoints(Enumerable.Range(0, missing).Select(_ => transaction.Random.OneOf(computers)));
        }
    }
}
