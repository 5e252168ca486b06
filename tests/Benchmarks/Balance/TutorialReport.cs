using System.Globalization;
using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Client;
using Gloamcraft.Server;
using Gloamcraft.Server.Tests;

namespace Gloamcraft.Benchmarks;

/// <summary>
/// Simulates the six tutorial battles for players who follow the instructions, play anything, use only one lane, or do nothing.
/// From the third battle on, only the first kind should always win.
/// </summary>
internal static class TutorialReport
{
    /// <summary>
    /// The casts of the client's tutorial scripts: seconds, unit, place (0 at the enemy's gate, 50 in the middle), lane counted
    /// from the bottom, and the number of units if it differs from the card's.
    /// </summary>
    private static readonly string[] scripts =
    [
        "2 Skeleton 0 1 2, 2 Skeleton 0 0 2, 15 Skeleton 0 2 2, 16 Skeleton 0 1 2, "
            + "19 Skeleton 0 0 2, 29 Skeleton 0 2 2, 30 Skeleton 0 1 2, 33 Skeleton 0 0 2",
        "3 Skeleton 0 2 2, 6 Brute 0 1, 13 Skeleton 25 0 2, 19 Skeleton 50 1 2, 22 Skeleton 50 0 2, 34 Skeleton 50 1 2",
        "3 Skeleton 0 2 2, 17 Brute 0 0, 27 Skeleton 50 1 2, 32 Skeleton 50 0, 44 Skeleton 50 1, 56 Skeleton 50 2",
        "4 Skeleton 0 0, 7 Skeleton 50 1, 18 Warrior 50 0, 27 Archer 50 0, 36 Brute 50 0, 45 Skeleton 0 1",
        "4 Skeleton 0 0, 28 Brute 0 0, 31 Skeleton 0 1",
        "3 Skeleton 0 2 2, 7 Abomination 0 1, 19 Archer 50 0, 29 Skeleton 50 2, 39 ShieldBearer 50 0, "
            + "45 Warrior 50 0, 61 Skeleton 50 2",
    ];

    public static void Run(int count, int[] battles)
    {
        var styles = new[]
        {
            PlayStyle.Sensible, PlayStyle.Pupil, PlayStyle.Careless, PlayStyle.Dawdler, PlayStyle.OneLane, PlayStyle.MiddleLane,
            PlayStyle.Idle,
        };
        Console.WriteLine("battle | " + string.Join(" | ", styles.Select(style => $"{style}: won, health, seconds")));
        foreach (var battle in battles.Length > 0 ? battles : [1, 2, 3, 4, 5, 6])
        {
            var deck = DeckBefore(battle);
            Console.WriteLine($"{battle,6} | " + string.Join(" | ", styles.Select(style =>
            {
                var duels = Enumerable.Range(0, count > 0 ? count : 50).InParallel(
                    number => Fight(battle, style, deck, number));
                // The health that nine of ten players have left.
                var health = duels.Select(duel => duel.Left.Health).Order().ElementAt(duels.Count / 10);
                return $"{duels.Share(duel => duel.LeftWon),10} {health,6:0%} "
                    + $"{duels.Select(duel => duel.Seconds).Median(),8:0}";
            })));
        }
    }

    /// <summary>The deck of a new player who has upgraded as many cards as possible.</summary>
    private static Protocol.BattleParticipantInfo DeckBefore(int battle)
    {
        using var world = Regular.NewWorld(seed: 1);
        var newcomer = new Regular(world);
        newcomer.Learn(battle - 1);
        return newcomer.Player.Read(player => BattleSetup.Participant(player.Transaction.Server, player, default));
    }

    private static Outcome Fight(int battle, PlayStyle style, Protocol.BattleParticipantInfo deck, int number)
    {
        var rules = SettingsProvider.DefaultProvider.TutorialSettings!.GetTutorialBattle(battle)!.BattleSettings!;
        var player = new PlayerInitializationData(deck, rules) { PlayerType = WizardPlayerType.Test };
        var bot = new PlayerInitializationData
        {
            Wizard = new BattleWizardInfo { WizardType = rules.opponentSettings.wizardToUse },
            UserInfo = new BattleUserInfo(new Protocol.UserInfo { level = 1 }),
            CardsInHand = rules.CardsInHandAI,
            WizardHealth = rules.AIWizardHP,
            PlayerType = WizardPlayerType.Ai,
            AiBrain = rules.Brain ?? new(),
            EnabledShuffling = rules.DeckShuffleEnabledAI,
        };
        bot.Wizard.CardsReadonly.AddRange(rules.opponentSettings.cards);
        rules.OverrideWhatIsNeededForPlayer(player, CreepOwner.LeftPlayer);
        rules.OverrideWhatIsNeededForPlayer(bot, CreepOwner.RightPlayer);
        return Duel.Fight($"training-{battle}-{number}", rules, (style, player), (PlayStyle.Bot, bot), field =>
            Cast(scripts[battle - 1], field));
    }

    private static void Cast(string script, BattleSimulator field)
    {
        if (field.CurrentGameTimeMilliseconds == 0)
            field.Controller.Subscribe(Creep.OnSpawned, WeakenGiant);
        foreach (var words in script.Split(", ").Select(wave => wave.Split(' ')))
        {
            if (int.Parse(words[0], CultureInfo.InvariantCulture) * 1000 != field.CurrentGameTimeMilliseconds)
                continue;
            var from = field.RightPlayer!.MyWizard!.Position.x;
            var place = new NVector2(
                from - field.Controller.Grid.Width * int.Parse(words[2], CultureInfo.InvariantCulture) / 100,
                field.Controller.AllLanes[int.Parse(words[3], CultureInfo.InvariantCulture)]);
            var spell = (SpawnUnitSpell)SpellTypeUtil.SpellSettings(
                Enum.Parse<SpellType>("SpawnUnit_" + words[1]))!.CreateSpell()!;
            spell.Init(field.Controller, place, CreepOwner.RightPlayer, null, true);
            spell.CountPerLane = words.Length > 4 ? int.Parse(words[4], CultureInfo.InvariantCulture) : spell.CountPerLane;
            field.Controller.CastSpell(spell, place, CreepOwner.RightPlayer, null);
        }
    }

    /// <summary>Weakens the giant like the last tutorial, the only one with a giant.</summary>
    private static void WeakenGiant(EventArgs args)
    {
        if (args is Creep.CreepEventArg { Creep: { Type: UnitType.Abomination } giant })
            giant.AttackDamage *= Battle6Tutorial.GiantsDamageShare;
    }
}
