using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// The little that <see cref="ComputerPlayers"/> do, by the rules that hold for people. All of it follows from stored moments,
/// so what fell due while the server did not run is made up for: a lone player's server stops with the game.
/// </summary>
internal sealed class ComputerPlayerRoutine : Feature, IListener<AnswerAwaited>
{
    private const long ApplicationDelay = 10 * UnixTime.Second, ChallengeDelay = 5 * UnixTime.Second;

    /// <summary>When another person is there, who may accept it. Soon afterwards the challenge ends.</summary>
    private const long ChallengeDelayForPeople = 25 * UnixTime.Second;
    private const long DonationInterval = 20 * UnixTime.Minute;
    private const int OpenCardRequests = 2, ChestPointsADay = 30;

    /// <summary>Unless somebody waits for them, the computer players look up this seldom.</summary>
    private const long Nap = UnixTime.Minute;

    private readonly SortedSet<long> alarms = [];
    private long lastLook = long.MinValue / 2;
    private bool hasInvitations = true;

    /// <summary>A chest gets its last points before it ends.</summary>
    public override int Order => -1;

    public void Hear(AnswerAwaited awaited)
    {
        var now = awaited.Transaction.Now;
        awaited.Transaction.Afterwards(() =>
        {
            alarms.UnionWith([now + ChallengeDelay, now + ApplicationDelay, now + ChallengeDelayForPeople]);
            hasInvitations = true;
        });
    }

    public override void Tick(Transaction transaction)
    {
        var now = transaction.Now;
        if (alarms.RemoveWhere(alarm => alarm <= now) == 0 && Math.Abs(now - lastLook) < Nap)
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
                new Shift(transaction, guild, computers).Work();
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

    /// <summary>One look at one guild.</summary>
    private sealed class Shift(Transaction transaction, Guild guild, List<long> computers)
    {
        private long Now => transaction.Now;

        /// <summary>Beginning with any of them.</summary>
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

        /// <summary>They open no chests, so the card comes out of the sleeve.</summary>
        private bool Give(Player donor, CardRequestInfo request, long moment)
        {
            if (donor.Card(request.spellType) is not { count: > 0 })
                donor.Grant(Rewards.Cards((SpellType)request.spellType, 1));
            return guild.Donate(donor, request, moment);
        }

        /// <summary>For cards that every player has begun with.</summary>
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
