/*
 * Plays one scripted battle in many ways (live, on several threads, in another process, from a
 * recording, with damaged input) and demands the same state hash in each tick. Apart from the
 * tests for stored states and garbage collection, the tests hand two ways of playing to
 * AssertSame. It compares errors, hashes, winner and length, and on a difference plays both again
 * to dump the tick in question. A play method must therefore be repeatable and pass its tick
 * argument on.
 */
using System.Globalization;
using System.Linq;
using System.Threading;

namespace Gloamcraft.Battle.Tests;

/// <summary>
/// Checks that a battle has the same states on every client and server. The expected hashes are stored, because a change would
/// break old recordings and battles with clients of an older version.
/// </summary>
public partial class DeterminismTests
{
    /// <summary>
    /// Stored are the hashes of ticks divisible by this period, so another value needs new stored
    /// states.
    /// </summary>
    private const int HashPeriod = BattleLogicSerialization.NuberOfTicksToSkipWhenCheckingForOutOfSync;

    private static readonly float[] usualFrames = [1 / 60f];

    /// <summary>
    /// Played once, when a test first needs it. ScriptedBattle.Change works on a copy, so the tests
    /// can share these bytes.
    /// </summary>
    private static readonly Lazy<byte[]> recording = new(() => ScriptedBattle.Play().Recording);

    /// <summary>Plays a battle. If the hashes differ in some tick, it is played again to get that tick's whole state.</summary>
    private delegate BattleCourse Play(int dumpedTick);

    private static BattleCourse PlayLive(int dumpedTick) => ScriptedBattle.Play(dumpedTick).Left;

    /// <summary>If the battles differ, the message names the first tick, object and field that do.</summary>
    private static void AssertSame(Play one, Play other)
    {
        var first = one(0);
        var second = other(0);
        // Logged errors fail the comparison before any hash is looked at, so a play method that
        // expects errors must check and clear them itself.
        Assert.Equal([], first.Errors.Concat(second.Errors));
        var shorter = Math.Min(first.Hashes.Count, second.Hashes.Count);
        var tick = 0;
        while (tick < shorter && first.Hashes[tick] == second.Hashes[tick])
            tick++;
        // Turns the index into a tick number, which counts from 1. If the hashes first differ at
        // index 41, both battles are played again with tick 42 dumped. If the common part is
        // equal, tick equals shorter and this is skipped.
        if (tick++ < shorter)
        {
            Assert.Fail(
                $"The battles part in tick {tick}. "
                + $"{StateDifference.Find(one(tick).Dump!, other(tick).Dump!) ?? "A second run doesn't show it."}");
        }

        // Catches a battle that goes on after the other has ended, with equal hashes until then.
        Assert.Equal((first.Winner, first.Hashes.Count), (second.Winner, second.Hashes.Count));
    }

    [Fact]
    public void Scripted_battle_reaches_the_known_states()
    {
        var (course, _, _, played) = ScriptedBattle.Play();
        // Every card must be played, or the comparison would not cover it.
        Assert.Equal([], ScriptedBattle.Cards.Except(played));
        var states =
            course.Hashes.Where((_, index) => (index + 1) % HashPeriod == 0).Select(hash => hash.ToString("x8")).ToList();
        var lines = states.Chunk(14).Select(line => string.Join(' ', line));
        var known = knownStates.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        // Counts the equal states at the start. With 3 of them the ticks up to 3 * HashPeriod are
        // confirmed, so the message names the tick after that.
        var same = states.Zip(known).TakeWhile(pair => pair.First == pair.Second).Count();
        Assert.True(
            states.SequenceEqual(known) && (course.Winner, course.Hashes.Count) == (knownWinner, knownTicks),
            $"""
            The battle takes another course from tick {same * HashPeriod + 1} on. If that is meant, these are its states now:
            {course.Winner}, {course.Hashes.Count} ticks
            {string.Join('\n', lines)}
            """);
    }

    [Fact]
    public void Both_players_simulations_agree() => AssertSame(PlayLive, tick => ScriptedBattle.Play(tick).Right);

    [Fact]
    public void Battles_on_several_threads_at_once_agree()
    {
        string[] cultures = ["tr-TR", "ar-SA", "de-CH", "fa-IR", "th-TH", ""];
        BattleCourse PlayOnThreads(int dumpedTick)
        {
            var courses = new BattleCourse[cultures.Length];
            // Each thread writes its own slot, and Join comes before the slots are read, so no
            // lock is needed.
            var threads = cultures.Select((culture, i) =>
                new Thread(() => courses[i] = PlayLive(dumpedTick)) { CurrentCulture = new CultureInfo(culture) }).ToList();
            threads.ForEach(thread => thread.Start());
            threads.ForEach(thread => thread.Join());
            return Array.Find(courses, course => !course.Hashes.SequenceEqual(courses[0].Hashes)) ?? courses[0];
        }

        AssertSame(PlayLive, PlayOnThreads);
    }

    /// <summary>
    /// The runtime reads these modes when it starts, hence the new process. The hours are the
    /// zone's base offset, without daylight saving time.
    /// </summary>
    [Theory]
    [InlineData("tr-TR", "Asia/Kathmandu", 5.75, "gcServer=1", "TieredCompilation=0")]
    [InlineData("ar-SA", "America/St_Johns", -3.5, "gcConcurrent=0", "EnableHWIntrinsic=0")]
    public void Another_process_reaches_the_same_states(string culture, string timeZone, double hours, params string[] modes)
    {
        var environment = modes.Select(mode => mode.Split('=')).ToDictionary(mode => "DOTNET_" + mode[0], mode => mode[1]);
        environment["TZ"] = timeZone;
        AssertSame(PlayLive, tick =>
        {
            var report = OtherProcess.Play(environment, culture, tick);
            // Makes sure that the settings took effect there, or the test would prove nothing.
            // Server GC is looked for in modes[0] alone, so it must stay first in its row.
            Assert.Equal((modes[0] == "gcServer=1", culture), (report.IsServerGC, report.Culture));
            if (!OperatingSystem.IsWindows())
                Assert.Equal(hours, report.HoursFromUtc);
            return report.Course;
        });
    }

    public static TheoryData<int, float[]> PlayBacks => new()
    {
        { (int)PeerRole.Spectator, usualFrames },
        // Double and fourfold speed, a pause, and very long frames.
        { (int)PeerRole.Spectator, [2 / 60f, 4 / 60f, 0, 0, 0.3f, 1 / 144f, 1.7f, 0] },
        { (int)PeerRole.Validator, [float.MaxValue] },
        { (int)PeerRole.LeftPlayer, [0.05f] },
        { (int)PeerRole.RightPlayer, [3] },
    };

    [Theory]
    [MemberData(nameof(PlayBacks))]
    public void A_recording_reaches_the_same_states_at_any_speed(int role, float[] frames) =>
        AssertSame(PlayLive, tick => ScriptedBattle.PlayBack(recording.Value, (PeerRole)role, frames, tick));

    /// <summary>
    /// The aborted battle stops after the first frame that reaches tick 1003, and its result is
    /// dropped. State that it left behind in the process could change the hashes of the second.
    /// </summary>
    [Fact]
    public void Replay_that_was_aborted_can_be_played_again() => AssertSame(PlayLive, tick =>
    {
        ScriptedBattle.PlayBack(recording.Value, PeerRole.Spectator, usualFrames, stopAfter: 1003);
        return ScriptedBattle.PlayBack(recording.Value, PeerRole.Spectator, [4 / 60f], tick);
    });

    [Fact]
    public void First_difference_between_two_battles_is_reported()
    {
        // Moves the first cast from time 20,000 on by 5.
        var different = ScriptedBattle.Change(
            recording.Value,
            ticks => ticks.Find(tick => tick.time >= 20_000 && tick.actions.Count > 0)!.actions[0].location!.x += 5);
        var error = Assert.ThrowsAny<Exception>(() => AssertSame(
            PlayLive, tick => ScriptedBattle.PlayBack(different, PeerRole.Validator, usualFrames, tick)));
        // Tick and coordinates may vary, but the first difference reported must be the position of
        // a spell.
        Assert.Matches(@"^The battles part in tick \d+\. \w+Spell \d+, CastPosition\.x: -?\d+ and -?\d+$", error.Message);
    }

    private static RemoteAction Card(int index, CreepOwner owner) => new() { cardIndex = index, owner = owner, location = new() };

    [Fact]
    public void Actions_for_missing_cards_are_logged_and_skipped()
    {
        // An index beyond the 16 cards in hand, a negative one, and a valid one without a real
        // owner.
        RemoteAction[] nonsense =
        [
            Card(99, CreepOwner.LeftPlayer), Card(-1, CreepOwner.RightPlayer), Card(0, CreepOwner.UndefinedCreepOwner),
        ];
        var damaged = ScriptedBattle.Change(recording.Value, ticks =>
        {
            ticks[50].actions.InsertRange(0, nonsense);
            ticks[51].immediateActions.AddRange(nonsense);
            ticks[52].interactions.Add(new() { cardIndex = 99 });
            ticks[53].emotes.Add(new() { emoteId = -1 });
            // Add ticks that are repeated, late or early.
            ticks.InsertRange(60, [ticks[59], ticks[3], ticks[70]]);
        });
        foreach (var role in Enum.GetValues<PeerRole>())
        {
            AssertSame(PlayLive, tick =>
            {
                var course = ScriptedBattle.PlayBack(damaged, role, usualFrames, tick);
                // Three errors are expected, though the actions were added to two lists.
                // AssertSame accepts none, so they are cleared once counted.
                Assert.Equal(nonsense.Length, course.Errors.Count);
                course.Errors.Clear();
                return course;
            });
        }
    }

    // Invalid targets and places may change the battle, but everybody must get the same result.
    [Fact]
    public void Invalid_targets_and_positions_have_the_same_effect_everywhere()
    {
        var damaged = ScriptedBattle.Change(recording.Value, ticks =>
        {
            foreach (var tick in ticks)
            {
                for (var i = 0; i < tick.actions.Count; i++)
                {
                    var action = tick.actions[i];
                    // The tick's number modulo 5 picks the damage: number 12 gives 2, so its
                    // actions lose their location. Remainder 4 leaves the actions as they are.
                    switch (tick.time / Tick.LockStepTickSize % 5)
                    {
                        case 0:
                            action.initialTargets.AddRange([-5, 1L << 40, 77, 77]);
                            break;
                        case 1:
                            action.location = new() { x = long.MaxValue, y = long.MinValue };
                            break;
                        case 2:
                            action.location = null;
                            action.actionId = long.MaxValue - 9;
                            action.notBeforeTick = long.MaxValue;
                            break;
                        case 3:
                            // Wraps within the 16 cards in hand: 13 becomes (13 + 5) % 16 = 2.
                            action.cardIndex = (action.cardIndex + 5) % 16;
                            break;
                    }
                }
            }
        });
        foreach (var role in Enum.GetValues<PeerRole>())
        {
            // The live battle can't be the reference here, because damaged casts may lead to
            // another course.
            AssertSame(
                tick => ScriptedBattle.PlayBack(damaged, PeerRole.Validator, usualFrames, tick),
                tick => ScriptedBattle.PlayBack(damaged, role, usualFrames, tick));
        }
    }

    [Fact]
    public void Finished_battle_is_garbage_collected()
    {
        // Play has returned, so its locals no longer hold the battles. A static field that still
        // did would show up here.
        var (left, right, _, _) = ScriptedBattle.Play();
        GC.Collect();
        Assert.Equal((false, false), (left.Battle!.IsAlive, right.Battle!.IsAlive));
    }
}
