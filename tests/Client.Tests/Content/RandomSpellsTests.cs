using System.Linq;
using Gloamcraft.Battle;
using Xunit.Abstractions;

namespace Gloamcraft.Client.Tests;

/// <summary>
/// Many random cards are cast on the same units. No combination may cause an error, and a second run must have the same result.
/// </summary>
public class RandomSpellsTests(ITestOutputHelper output)
{
    private const int Storm = 20 * 60, Calm = 20 * 40;

    private static readonly SpellType[] cards =
        [.. ((IEnumerable<object[]>)EveryCardTests.Cards).Select(row => (SpellType)row[0])];

    private static readonly UnitType[] units =
        [.. cards.Select(card => SpellTypeUtil.SpellSettings(card)).OfType<SpawnUnitSpellSettings>().Select(card =>
            card.UnitType)];

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void Many_random_cards_cause_no_errors_and_all_spells_end(int seed)
    {
        using var log = new LogCapture();
        var states = Run(seed, false, out var left);
        var errors = log.Errors.Select(error => error.Text[..Math.Min(error.Text.Length, 1500)]).ToList();
        foreach (var error in errors.Take(5))
            output.WriteLine(error);
        Assert.Empty(errors);
        Assert.Empty(left);
        Assert.Equal(states, Run(seed, true, out _));
    }

    // Can also aim every card of the game in each tick, which must not change the battle.
    private static List<int> Run(int seed, bool isAimedAt, out List<SpellType> left)
    {
        var battle = new CardBattle(SpellType.LavaRift, LevelInfo.NoUpgrades, CreepOwner.LeftPlayer);
        if (isAimedAt)
        {
            battle.AimedWith =
                [.. cards.Select(card => SpellTypeUtil.SpellSettings(card)!.CreateCard(battle.Simulator.LeftPlayer))];
        }

        var chance = new Random(seed);
        for (var tick = 0; tick < Storm + Calm; tick++)
        {
            if (tick < Storm && tick % 5 == 0)
                Cast(battle.Simulator, chance);
            if (tick < Storm && tick % 15 == 0)
                Reinforce(battle.Simulator, chance);
            battle.Tick();
        }
        // Preparation stays until its player casts the next card.
        left = battle.Battle.AllSpells.Select(spell => spell.SpellType).Where(type => type != SpellType.Preparation).ToList();
        return battle.States;
    }

    private static void Cast(BattleSimulator simulator, Random chance)
    {
        using var current = CurrentBattle.Enter(simulator);
        var creeps = simulator.Controller.AllCreeps;
        var card = cards[chance.Next(cards.Length)];
        var place = creeps[chance.Next(creeps.Count)].Position;
        simulator.Controller.CastSpell(card, new LevelInfo(chance.Next(4), 0, card), place, Side(chance), null, null);
    }

    private static void Reinforce(BattleSimulator simulator, Random chance)
    {
        using var current = CurrentBattle.Enter(simulator);
        var place = new NVector2((NFloat)chance.Next(-4, 5), simulator.Controller.AllLanes[chance.Next(3)]);
        simulator.Controller.SpawnCreep(units[chance.Next(units.Length)], Side(chance), place)!.CanExecuteSpawnAction = true;
    }

    private static CreepOwner Side(Random chance) => chance.Next(2) == 0 ? CreepOwner.LeftPlayer : CreepOwner.RightPlayer;
}
