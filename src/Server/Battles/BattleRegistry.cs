using System.Collections.Concurrent;
using System.IO;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>All running battles. A single thread updates them.</summary>
internal sealed class BattleRegistry : IDisposable
{
    private const int ServerId = 1;

    /// <summary>The precision of the battles' timer, in milliseconds.</summary>
    private const int LongestPause = 5;

    /// <summary>The maximum time for judging old battles at the start. Nobody can log in during it.</summary>
    private static readonly TimeSpan longestJudging = TimeSpan.FromSeconds(10);

    /// <summary>
    /// The maximum time that a player's requests wait for the result of a battle. While the disk is full, it cannot be stored.
    /// </summary>
    private static readonly TimeSpan longestSettling = TimeSpan.FromSeconds(5);

    private static readonly TimeSpan timeBetweenTries = TimeSpan.FromSeconds(2);

    private readonly GameServer server;
    private readonly ConcurrentDictionary<string, OnlineBattle> battles = new();

    /// <summary>The participants by player id. A player can only be in one battle.</summary>
    private readonly ConcurrentDictionary<long, BattleParticipant> participants = new();

    private readonly ManualResetEventSlim hasWork = new();
    private readonly BattleJournal journal;
    private readonly JournalWriter writer;
    private volatile bool isDisposed;

    public BattleRegistry(GameServer server)
    {
        this.server = server;
        journal = server.Features.Get<BattleJournal>();
        writer = new JournalWriter(server, journal, battles.Select(entry => entry.Value));
        new Thread(RunTimer) { IsBackground = true, Name = "Battles", Priority = ThreadPriority.AboveNormal }.Start();
    }

    public IEnumerable<OnlineBattle> Running => battles.Values;

    private BattleServerInfo Place =>
        new() { id = ServerId, address = server.PublicAddress, port = server.BattlePort, udpPort = server.DatagramPort };

    public void Dispose()
    {
        isDisposed = true;
        hasWork.Set();
        writer.Dispose();
    }

    /// <summary>
    /// Continues the battles that were running when the last server ended. Those whose players were away for too long are judged
    /// before logins are possible, unless there are very many.
    /// </summary>
    public void Resume()
    {
        var judged = new List<Task>();
        foreach (var unfinished in server.World.Transact(journal.Read))
        {
            var isLeft = server.Now - unfinished.Moment > OnlineBattle.LongestAbsence;
            var isObsolete = unfinished.Info.leftPlayer!.gameMechanicsVersion != server.MechanicsVersion;
            if (isObsolete && !server.Options.KeepsObsoleteBattles || isLeft && unfinished.Ticks.Count == 0)
            {
                server.World.Transact(transaction => journal.End(transaction, unfinished.Info.id!));
                continue;
            }
            unfinished.Info.server = Place;
            var battle = new OnlineBattle(server, unfinished, server.BattleNow);
            Open(battle);
            if (isLeft && !isObsolete)
                judged.Add(battle.PlayToItsEnd());
        }
        Task.WaitAll([.. judged], longestJudging);
    }

    public OnlineBattle? Find(string? id) => id != null && battles.TryGetValue(id, out var battle) ? battle : null;

    public BattleParticipant? ParticipantOf(long userId) => participants.GetValueOrDefault(userId);

    /// <summary>Returns the player's participant in the battle, or in the one that has replaced it.</summary>
    public BattleParticipant? ParticipantIn(string? id, long userId) =>
        Find(id)?.ParticipantOf(userId)
        ?? (id != null && ParticipantOf(userId) is { } participant && participant.Battle.Replaced == id ? participant : null);

    /// <summary>Returns the unfinished battle to which the player can return, or null.</summary>
    public OnlineBattle? ActiveBattleOf(long userId) =>
        ParticipantOf(userId) is { Battle.HasEnded: false } participant ? participant.Battle : null;

    /// <summary>
    /// Waits until the player's last battle is settled. After its end, the player can use the rewards at once, although the
    /// client's report of the end may still be on its way. If the battle continues, this returns after a simulation of it.
    /// </summary>
    public async Task WhenSettled(long userId)
    {
        if (ParticipantOf(userId) is not { HasLoaded: true, MissesTheEnd: false } participant)
            return;
        Task end;
        lock (participant.Battle)
            end = participant.Battle.CheckEnd(participant);
        if (!end.IsCompleted)
            await Task.WhenAny(end, Task.Delay(longestSettling)).ConfigureAwait(false);
    }

    /// <summary>
    /// Begins a battle in the transaction, and tells its players where to connect. A bot plays the right side if there is no
    /// right player, or if that is a computer player, whose name the bot uses.
    /// </summary>
    /// <param name="replaced">The battle whose ticket the player has already.</param>
    public BattleInfo Begin(
        BattleType type, Player left, WizardType leftWizard, Player? right, WizardType rightWizard, OnlineBattle? replaced = null)
    {
        var computer = right != null && ComputerPlayers.IsOne(right.Transaction, right.Id) ? right : null;
        if (computer != null)
            right = null;
        var info = BattleSetup.Create(left, leftWizard, right, rightWizard);
        if (computer != null)
        {
            info.rightPlayer!.userInfo = Guild.Profile(computer);
            info.rightPlayer.clanName = computer.Info.clanName;
        }
        info.type = type;
        info.server = Place;
        foreach (var (player, participant) in new[] { (left, info.leftPlayer!), (right, info.rightPlayer!) })
        {
            if (player == null)
                continue;
            player.Transaction.Raise(new BattleArranged(player, participant, info));
            server.MatchMaker.Leave(player);
            if (replaced == null)
                SendTicket(player, info);
        }
        journal.Begin(left.Transaction, info, left.Id, right?.Id ?? 0);
        var battle = new OnlineBattle(server, info, left.Id, right?.Id ?? 0, server.BattleNow) { Replaced = replaced?.Info.id };
        left.Transaction.Afterwards(() => Open(battle));
        return info;
    }

    /// <summary>
    /// Begins a new battle against a bot for the player whose opponent has not come. The opponent gets one as well, and can
    /// enter it with the old ticket when the connection works again.
    /// </summary>
    public void ReplaceMissingPlayer(OnlineBattle battle)
    {
        server.Guard($"replacing the missing player of battle {battle.Info.id}", () => server.World.Transact(transaction =>
        {
            journal.End(transaction, battle.Info.id!);
            foreach (var participant in battle.Players)
            {
                if (transaction.Find(participant.PlayerId) is not { } player)
                    continue;
                if (!participant.HasArrived)
                    server.MatchMaker.NoteMissedBattle(transaction, participant);
                // He may already seek another battle, for which he would get no ticket.
                if (player is { CanReceivePushes: true, IsBusy: false })
                    Begin(battle.Info.type, player, player.Info.activeWizard!.wizardType, null, default, battle);
            }
        }));
        Forget(battle);
    }

    public void SendTicket(Player player, BattleInfo battle) => player.Push(
        MessageCodeZL.BATTLE_TICKET_BROADCAST,
        new BattleServerTicket { battleId = battle.id, battleType = battle.type, server = Place });

    /// <summary>
    /// Stores the result of a decided battle: rewards, history and recording. If the disk is full, it tries again later.
    /// </summary>
    public async Task Settle(OnlineBattle battle, CreepOwner winner, bool wasOvertime, List<RemoteTick> ticks)
    {
        var isLogged = false;
        do
        {
            try
            {
                StoreResults(battle, winner, wasOvertime, ticks);
                return;
            }
            catch (IOException error)
            {
                if (!isLogged)
                    server.Log($"result of battle {battle.Info.id} not saved yet, retrying: {error.Message}");
                isLogged = true;
            }
            catch (Exception error)
            {
                server.LogFailure($"saving the result of battle {battle.Info.id}", error);
                return;
            }
            await Task.Delay(timeBetweenTries).ConfigureAwait(false);
        }
        while (!isDisposed);
    }

    private void StoreResults(OnlineBattle battle, CreepOwner winner, bool wasOvertime, List<RemoteTick> ticks) =>
        server.World.Transact(transaction =>
        {
            journal.End(transaction, battle.Info.id!);
            BattleResults.Settle(transaction, battle, winner, wasOvertime, ticks);
        });

    public void Dismiss(OnlineBattle battle) =>
        server.Guard($"leaving battle {battle.Info.id}", () => server.World.Transact(transaction =>
        {
            foreach (var participant in battle.Players)
            {
                if (transaction.Find(participant.PlayerId) is { } player)
                    transaction.Raise(new BattleLeft(player, battle.Info));
            }
        }));

    public void Forget(OnlineBattle battle)
    {
        battles.TryRemove(battle.Info.id!, out _);
        foreach (var participant in battle.Players)
            participants.TryRemove(KeyValuePair.Create(participant.PlayerId, participant));
    }

    private void Open(OnlineBattle battle)
    {
        foreach (var participant in battle.Players)
        {
            var presence = server.World.PresenceOf(participant.PlayerId);
            participant.Secret = presence?.Secret;
            participant.Address = presence?.Session.Address;
            participants[participant.PlayerId] = participant;
        }
        battles[battle.Info.id] = battle;
        hasWork.Set();
    }

    private void RunTimer()
    {
        while (!isDisposed)
        {
            if (battles.IsEmpty)
            {
                hasWork.Reset();
                if (battles.IsEmpty && !isDisposed)
                    hasWork.Wait();
                continue;
            }
            var now = server.BattleNow;
            foreach (var (id, battle) in battles)
            {
                if (battle.NextStep > now)
                    continue;
                lock (battle)
                    server.Guard(id, () => battle.Step(now));
            }
            Thread.Sleep(server.KeepsRealTime ? Math.Clamp(server.BattleTickMillis / 4, 1, LongestPause) : 1);
        }
    }
}
