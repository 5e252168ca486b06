using System.Diagnostics;
using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Client;
using Gloamcraft.Platform;
using Gloamcraft.Playthrough;

namespace Gloamcraft.Benchmarks;

/// <summary>
/// Measures the whole program in a battle with forty units, while every card is aimed and cast for the first time. It uses the
/// quality that the server sets for this machine. It needs a display. A virtual one shows the cost of software rendering.
/// </summary>
internal sealed class BattleFrameBenchmark(Play play, SpellType[] cards)
{
    private const int Units = 40, FramesOfAiming = 8, FramesOfEffect = 32, CalmFrames = 600, IntroSeconds = 6;

    private static readonly TimeSpan LongestSilence = TimeSpan.FromSeconds(20);

    private readonly List<Frame> frames = new(4096);
    private readonly UnitType[] kinds = [.. Enum.GetValues<UnitType>().Except([UnitType.Undefined, UnitType.Wizard])];
    private readonly Stopwatch sinceNews = Stopwatch.StartNew();
    private int summoned;

    private static BattleMaster Master => BattleMaster.Instance;

    private static BattleLogicController Field => Master.Simulator!.Controller;

    public static void Run(string battleground)
    {
        using var play = Play.StartVeteran(new PlayOptions());
        SpellType[] cards = [.. Enum.GetValues<SpellType>().Where(IsPlayersCard)];
        play.Host.Draws = true;
        play.Battle(battleground, string.Join(',', cards), "idle").Step(IntroSeconds);
        var benchmark = new BattleFrameBenchmark(play, cards);
        benchmark.Fight();
        Console.WriteLine($"{battleground}, {cards.Length} cards, {Screen.Width}x{Screen.Height} on {Graphics.DeviceName}");
        benchmark.Report();
        benchmark.ReportQuietFrames();
    }

    private static bool IsPlayersCard(SpellType type) =>
        Content.Exists($"GameMechanics/Spells/{type}SpellSettings") && SpellTypeUtil.SpellSettings(type)!.AvailableToUser;

    private void Fight()
    {
        for (var i = 0; i < cards.Length; i++)
        {
            var card = cards[i];
            var place = new NVector2(-1, i % 3 - 1);
            CastSpellView? aim = null;
            Measure(card, () => aim = CastSpellViewPool.Fetch(Master.UserPlayer!.Deck.GetCard(card), place));
            Watch(card, FramesOfAiming);
            Measure(card, () =>
            {
                aim!.Dispose();
                Field.CastSpell(card, LevelInfo.NoUpgrades, place, CreepOwner.LeftPlayer, Master.UserPlayer, null);
            });
            Watch(card, FramesOfEffect);
            TellProgress(i + 1);
        }
    }

    /// <summary>Prints the progress, because full quality without a graphics card takes an hour.</summary>
    private void TellProgress(int cast)
    {
        if (sinceNews.Elapsed < LongestSilence)
            return;
        sinceNews.Restart();
        Console.Error.WriteLine($"{cast} of {cards.Length} cards, the last frame took {frames[^1].Time:0} ms");
    }

    private void Watch(SpellType card, int count)
    {
        for (var frame = 0; frame < count; frame++)
        {
            Reinforce();
            Measure(card, null);
        }
    }

    /// <summary>Adds one unit per frame until there are forty again. The wizards never die.</summary>
    private void Reinforce()
    {
        var units = Field.AllCreeps.FindAll(creep => creep is { IsWizardly: false, IsActive: true });
        if (units.Count > Units)
        {
            units[0].Kill(Master.UserPlayer);
        }
        else if (units.Count < Units)
        {
            var (side, x) = summoned % 2 == 0 ? (CreepOwner.LeftPlayer, -1) : (CreepOwner.RightPlayer, 1);
            Play.Summon(kinds[summoned % kinds.Length], side, new NVector2(x * (1 + summoned % 5), summoned++ % 3 - 1));
        }

        Field.LeftPlayerWizardCreep!.CurrentHealthPercent = Field.RightPlayerWizardCreep!.CurrentHealthPercent = NFloat.One;
    }

    private void Measure(SpellType card, Action? act)
    {
        var own = ThreadClock.Milliseconds;
        var cpu = Environment.CpuUsage.TotalTime;
        var start = Stopwatch.GetTimestamp();
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        act?.Invoke();
        play.Host.Step();
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        frames.Add(new Frame(
            card, Stopwatch.GetElapsedTime(start).TotalMilliseconds, (Environment.CpuUsage.TotalTime - cpu).TotalMilliseconds,
            ThreadClock.Milliseconds - own, bytes));
    }

    private void Report()
    {
        double[] times = [.. frames.Select(frame => frame.Time).Order()];
        var median = times[times.Length / 2];
        Console.WriteLine($"{frames.Count} frames: median {median:0.0} ms ({1000 / median:0} a second), "
            + $"99 in 100 within {times[times.Length * 99 / 100]:0.0} ms, {times.Count(time => time > 50)} above 50 ms");
        Console.WriteLine("slowest: " + Worst(frame => frame.Time));
        Console.WriteLine($"processor time of a frame: {frames.Average(frame => frame.Cpu):0.0} ms in all threads, "
            + $"{frames.Average(frame => frame.MainThread):0.0} ms in the main one; at most " + Worst(frame => frame.MainThread));
        Console.WriteLine($"{frames.Average(frame => frame.Bytes):0} bytes of garbage a frame");
    }

    /// <summary>
    /// Measures frames in which no tick arrives or runs and nothing new appears. The forty units fight on, but none dies and no
    /// card is cast. Frames that create a mesh or a material, for a new card or a notice, are counted separately.
    /// </summary>
    private void ReportQuietFrames()
    {
        var quiet = 0;
        var allocating = 0;
        var news = 0;
        for (var frame = 0; frame < 2 * CalmFrames; frame++)
        {
            Field.AllCreeps.ForEach(creep => creep.CurrentHealthPercent = NFloat.Half);
            var received = Master.Timeline!.TickProvider.LastReceivedTick;
            var made = new Mesh().InstanceId;
            var bytes = GC.GetAllocatedBytesForCurrentThread();
            play.Host.Step();
            var allocates = GC.GetAllocatedBytesForCurrentThread() > bytes;
            // The first half is not counted, because pools and buffers still grow.
            if (frame < CalmFrames || Master.HasTicks || Master.Timeline.TickProvider.LastReceivedTick != received)
                continue;
            if (new Mesh().InstanceId > made + 1)
            {
                news++;
            }
            else
            {
                quiet++;
                allocating += allocates ? 1 : 0;
            }
        }

        Console.WriteLine($"{allocating} of {quiet} quiet frames allocate, and {news} more make something new for the screen");
    }

    private string Worst(Func<Frame, double> time) =>
        string.Join(", ", frames.OrderByDescending(time).Take(5).Select(frame => $"{time(frame):0} ms ({frame.Card})"));

    private readonly record struct Frame(SpellType Card, double Time, double Cpu, double MainThread, long Bytes);
}
