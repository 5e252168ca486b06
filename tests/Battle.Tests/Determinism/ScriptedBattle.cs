using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Battle.Tests;

/// <summary>
/// A battle with fixed records, id, decks and casts. Both players' clients simulate it, and it can be saved as a recording in the
/// server's format.
/// </summary>
internal static class ScriptedBattle
{
    private const int LongestBattle = 20 * 60 * 5;

    private static readonly Serializer codec = new();

    /// <summary>All battles of the process share the records, as on a server.</summary>
    private static readonly FixedMechanics mechanics = new();

    private static readonly SpellType[] leftDeck =
    [
        SpellType.SpawnUnit_Warrior, SpellType.SpawnUnit_Archer, SpellType.SpawnUnit_Illusionist,
        SpellType.SpawnUnit_ShapeShifter,
        SpellType.SpawnUnit_Highlander, SpellType.Freeze, SpellType.LavaRift, SpellType.Generic_06_ChainLightning,
        SpellType.Generic_07_Shockwave, SpellType.Illusion_07_Clone, SpellType.Illusion_01_Polymorph, SpellType.Chaos_03_Fireball,
        SpellType.Divine_13_BlessedWeapons, SpellType.Chaos_10_Jump, SpellType.Spell_Tornado, SpellType.Preparation,
    ];

    private static readonly SpellType[] rightDeck =
    [
        SpellType.SpawnUnit_SkeletonSwarm, SpellType.SpawnUnit_Necromancer, SpellType.SpawnUnit_Bane, SpellType.SpawnUnit_Magic,
        SpellType.SpawnUnit_Catapult, SpellType.SpawnUnit_Vampir, SpellType.HealingWave, SpellType.Necromancy_20_Link,
        SpellType.Necromancy_04_WallOfPain, SpellType.Necromancy_03_PoisonedWeapon, SpellType.Necromancy_17_Possession,
        SpellType.Resurrection, SpellType.Necromancy_08_Plague, SpellType.Necromancy_09_AcidPool,
        SpellType.Necromancy_06_CurseOfUndeath, SpellType.Spell_Rage,
    ];

    public static IEnumerable<SpellType> Cards => leftDeck.Concat(rightDeck);

    /// <summary>Plays the battle live. Both players' clients take turns on this thread.</summary>
    public static (BattleCourse Left, BattleCourse Right, byte[] Recording, List<SpellType> Played) Play(int dumpedTick = 0)
    {
        using var records = new UseRecords();
        var authority = new OfflineTickProvider(Describe(PeerRole.Validator, null));
        var announced = new Announcements(authority);
        var left = new BattlePeer(Describe(PeerRole.LeftPlayer, null), PeerRole.LeftPlayer, announced, dumpedTick);
        var right = new BattlePeer(Describe(PeerRole.RightPlayer, null), PeerRole.RightPlayer, announced, dumpedTick);
        var played = new List<SpellType>();
        left.Simulator.LeftPlayer!.CardPlayed.Subscribe(action => played.Add(action.Card!.SpellType));
        right.Simulator.RightPlayer!.CardPlayed.Subscribe(action => played.Add(action.Card!.SpellType));

        var recording = new GetReplayResponse { status = SimpleStatus.Success };
        while (!left.Simulator.BattleHasEnded && left.Simulator.NumberOfTicksDone < LongestBattle)
        {
            var tick = authority.NextTick();
            announced.MoveInto(tick);
            recording.allTicks.Add(tick);
            foreach (var peer in new[] { left, right })
            {
                var received = (RemoteTick)codec.DeepClone(tick);
                for (var step = 0; step < Tick.DiscreteTicksInLockStepTick && !peer.Simulator.BattleHasEnded; step++)
                    peer.Run(step == 0 ? Tick.LockStepTick(received) : Tick.FillerTick(received, step));
            }
            if (recording.allTicks.Count % 5 == 0)
                Cast(left.Simulator.LeftPlayer!, recording.allTicks.Count);
            if (recording.allTicks.Count % 5 == 2)
                Cast(right.Simulator.RightPlayer!, recording.allTicks.Count);
        }
        recording.allTicks[^1].isLastTick = true;
        return (left.Course, right.Course, codec.Serialize(recording), played);
    }

    /// <summary>
    /// Plays a recording with the timeline of replays. The frames have the given lengths in seconds, which repeat. The battle can
    /// be stopped early after a number of ticks.
    /// </summary>
    public static BattleCourse PlayBack(
        byte[] recording, PeerRole role, float[] frames, int dumpedTick = 0, int stopAfter = int.MaxValue)
    {
        using var records = new UseRecords();
        var data = Describe(role, codec.Deserialize<GetReplayResponse>(recording).allTicks);
        var timeline = new ReplayTimeline(new ReplayTickProvider(data));
        var peer = new BattlePeer(data, role, timeline, dumpedTick);
        for (var frame = 0; !peer.Simulator.BattleHasEnded && timeline.TickProvider.HasQueuedTicks; frame++)
        {
            timeline.ApplyTime(frames[frame % frames.Length], peer.Simulator.CurrentTick);
            while (timeline.HasTicksToProvide && !peer.Simulator.BattleHasEnded)
                peer.Run(timeline.ProvideTick());
            if (peer.Simulator.NumberOfTicksDone >= stopAfter)
                break;
        }
        return peer.Course;
    }

    /// <summary>Returns a copy of the recording with changed ticks.</summary>
    public static byte[] Change(byte[] recording, Action<List<RemoteTick>> change)
    {
        var copy = codec.Deserialize<GetReplayResponse>(recording);
        change(copy.allTicks);
        return codec.Serialize(copy);
    }

    // Casts the affordable card that was played least, on the first unit where that is allowed, or in front of the player's
    // castle.
    private static void Cast(WizardPlayer player, int turn)
    {
        using var current = CurrentBattle.Enter(player.Simulator);
        using var log = new LogCapture();
        var battle = player.Simulator.Controller;
        var home = new NVector2(player.Owner == CreepOwner.LeftPlayer ? -4 : 4, battle.AllLanes[turn % 3]);
        var places = battle.AllCreeps.Where(creep => creep is not WizardCreep).Select(creep => creep.Position).ToList();
        foreach (var card in player.CardsInHand.Cards.OrderBy(card => player.NumOfTimesSpellCasted(card.SpellType))
            .Take(3).ToList())
        {
            if (card.AlreadyScheduled || !card.CanBePlayed)
                continue;
            var place = card.Settings is SpawnUnitSpellSettings || card.Settings!.Targets == 0
                ? home : places.FirstOrDefault(place => player.SpellCanBeCasted(card, place), home);
            if (player.ScheduleSpellCasting(card, place) != null)
                return;
        }
    }

    private static BattleInitializationData Describe(PeerRole role, List<RemoteTick>? ticks)
    {
        var rules = mechanics.OnlineBattleSettings!;
        // A player's client replays a recording when it returns to an unfinished battle.
        var type = role is PeerRole.LeftPlayer or PeerRole.RightPlayer ? BattleType.Multiplayer : BattleType.SpectateBattle;
        return new("scripted battle", type, Side(1, leftDeck), Side(2, rightDeck), rules, ticks, 0, false);

        PlayerInitializationData Side(long id, SpellType[] deck)
        {
            var participant = new BattleParticipantInfo
            {
                userInfo = new() { userId = id, level = 5 },
                wizard = new() { wizardType = WizardType.Paladin },
            };
            for (var i = 0; i < deck.Length; i++)
                participant.wizard.cards.Add(new() { spellType = (int)deck[i], level = i % 4 });
            using var log = new LogCapture();
            var player = new PlayerInitializationData(participant, rules, role == PeerRole.RightPlayer ? 2 : 1);
            if (role == PeerRole.Validator)
                player.PlayerType = WizardPlayerType.Simulator;
            return player;
        }
    }

    private readonly ref struct UseRecords
    {
        public UseRecords() => SettingsProvider.UseOnThisThread(mechanics);

        public void Dispose() => SettingsProvider.UseOnThisThread(null);
    }

    /// <summary>
    /// Does what the server does: announces casts at once, and returns them in the tick for which they are scheduled.
    /// </summary>
    private sealed class Announcements(OfflineTickProvider authority) : IPlayerActionScheduler
    {
        private readonly List<RemoteAction> actions = new();

        public void ScheduleAction(RemoteAction action)
        {
            // Action ids usually start with the current time. The recording must be the same on every run.
            action.actionId = action.notBeforeTick;
            actions.Add(action);
            authority.ScheduleAction(action);
        }

        public void ScheduleInteraction(Interaction interaction)
        {
        }

        public void MoveInto(RemoteTick tick)
        {
            tick.immediateActions.AddRange(actions);
            actions.Clear();
        }
    }
}
