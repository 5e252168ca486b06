using System.Globalization;
using System.Linq;
using System.Text.Encodings.Web;
using System.Text.Json;
using Gloamcraft.Battle;
using Gloamcraft.Client;

namespace Gloamcraft.Game;

/// <summary>Lets bots fight without a window, using all processor cores.</summary>
internal sealed class BattleCommand : Command
{
    public override string Name => "battle";
    public override string Usage =>
        "--left ARCHETYPE --right ARCHETYPE [--id TEXT] [--count N] [--level N] [--difficulty NAME] [--json]";
    public override string Summary => "Simulates battles between bots, and prints the results.";

    public override string Details => $"""
          --left, --right    Deck archetype: {Names("Deck", Enum.GetValues<MetaDeckType>())}
                             UndefinedDeckType is a mixed deck.
          --id TEXT          Random seed ("battle"). With --count, the seeds are TEXT-1, TEXT-2 and so on.
          --count N          Number of battles (1)
          --level N          Player level of both bots (8)
          --difficulty NAME  AI of the bots: {Names("Difficulty", Difficulties)}.
                             For different bots: LEFT:RIGHT, such as easy:hard.
          --json             Prints the results as JSON.
        """;

    private static readonly BotDifficulty[] Difficulties =
        [BotDifficulty.EasyDifficulty, BotDifficulty.RegularDifficulty, BotDifficulty.HardDifficulty];

    public override int Run(Arguments arguments)
    {
        var brains = (arguments.Option("difficulty") ?? "").Split(':', 2);
        ClientProgram.RegisterContent();
        var level = arguments.Number("level", 8, 1, SettingsProvider.DefaultProvider.LevelSettings?.MaxEnabledLevel ?? 1);
        var left = new BotSide(Deck(arguments, "left"), level, Difficulty(brains[0]));
        var right = new BotSide(Deck(arguments, "right"), level, Difficulty(brains[^1]));
        var id = arguments.Option("id") ?? "battle";
        var count = arguments.Number("count", 1, 1, 1_000_000);
        var json = arguments.Flag("json");
        arguments.End();

        var ids = count == 1
            ? [id]
            : Enumerable.Range(1, count).Select(number => id + "-" + number.ToString(CultureInfo.InvariantCulture));
        var results = new List<BotBattleResult>();
        foreach (var result in ids.AsParallel().AsOrdered().WithMergeOptions(ParallelMergeOptions.NotBuffered)
            .Select(name => BotBattle.Run(name, left, right)))
        {
            results.Add(result);
            if (!json)
                Print(result);
        }
        var summary = new BattleSummary(results);
        if (json)
        {
            Console.WriteLine(
                JsonSerializer.Serialize(new { Battles = results.Select(Describe), Summary = summary }, JsonOptions));
        }
        else
        {
            Console.WriteLine(summary);
        }

        foreach (var error in summary.Errors)
            Console.Error.WriteLine("game: " + error);
        return summary.Errors.Count == 0 ? 0 : 1;
    }

    private static readonly JsonSerializerOptions JsonOptions = new()
    {
        WriteIndented = true,
        PropertyNamingPolicy = JsonNamingPolicy.CamelCase,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    private static void Print(BotBattleResult result) => Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"""
        {result.Id}: {Side(result.Winner)} wins, {result.Seconds:0.0} s, {result.Ticks} ticks, hash {result.Hash:x8}
          left played {result.Left.Total}: {result.Left}
          right played {result.Right.Total}: {result.Right}
        """));

    private static object Describe(BotBattleResult result) => new
    {
        result.Id,
        Winner = Side(result.Winner),
        result.Seconds,
        result.Ticks,
        Hash = result.Hash.ToString("x8", CultureInfo.InvariantCulture),
        Left = result.Left.ToDictionary(card => card.Key.ToString(), card => card.Value),
        Right = result.Right.ToDictionary(card => card.Key.ToString(), card => card.Value),
        result.Errors,
    };

    private static string Side(CreepOwner owner) => owner switch
    {
        CreepOwner.LeftPlayer => "left",
        CreepOwner.RightPlayer => "right",
        _ => "nobody",
    };

    private static MetaDeckType Deck(Arguments arguments, string side) =>
        arguments.Option(side) is { } name ? Find(name, "archetype", "Deck", Enum.GetValues<MetaDeckType>())
            : throw new UsageException($"--{side} is missing. Valid are {Names("Deck", Enum.GetValues<MetaDeckType>())}.");

    private static BotDifficulty? Difficulty(string name) =>
        name.Length == 0 ? null : Find(name, "difficulty", "Difficulty", Difficulties);

    /// <summary>Names can be given without their ending, and upper and lower case are ignored.</summary>
    private static T Find<T>(string name, string what, string ending, T[] values) where T : struct, Enum
    {
        foreach (var value in values)
        {
            if (name.Equals(value.ToString(), StringComparison.OrdinalIgnoreCase)
                || name.Equals(Short(value, ending), StringComparison.OrdinalIgnoreCase))
            {
                return value;
            }
        }
        throw new UsageException($"There is no {what} '{name}'. Valid are {Names(ending, values)}.");
    }

    private static string Names<T>(string ending, T[] values) where T : struct, Enum =>
        string.Join(", ", values.Select(value => Short(value, ending)));

    private static string Short<T>(T value, string ending) where T : struct, Enum
    {
        var name = value.ToString();
        return name.EndsWith(ending, StringComparison.Ordinal) ? name[..^ending.Length] : name;
    }
}
