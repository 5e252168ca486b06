using System.Linq;
using Gloamcraft.Battle;
using static Gloamcraft.Battle.QuestType;
using static Gloamcraft.Battle.SpellType;

namespace Gloamcraft.Server.Tests;

/// <summary>Tests what quests count in a battle with the game's own records.</summary>
public sealed class QuestCountTests : IDisposable
{
    private const CreepOwner Me = CreepOwner.LeftPlayer, Foe = CreepOwner.RightPlayer;

    private static readonly QuestTypeSettings AllFilters = new()
    {
        UseWizardType = true,
        UseSpellType = true,
        UseSourceSpellType = true,
        UseUnitType = true,
        AlwaysShowSourceSpellType = true,
    };

    public QuestCountTests() => SettingsProvider.UseOnThisThread(TestWorld.Mechanics);

    /// <summary>Quests, and how much <see cref="SpellRehearsal"/> advances them for the player and for the opponent.</summary>
    private static (Quest Quest, int Mine, int Foes)[] Cases =>
    [
        // The wizards count as units.
        (new() { QuestType = SummonXUnits }, 6, 4),
        (new() { QuestType = SummonXUnits, Unit = UnitType.Brute }, 1, 0),
        (new() { QuestType = SummonXUnits, UnitMask = UnitMask.OnlyUndead }, 3, 1),
        (new() { QuestType = SummonXUnits, Spell = SpawnUnit_Skeleton }, 3, 0),
        (new() { QuestType = DestroyXUnits }, 1, 0),
        (new() { QuestType = DestroyXUnits, Unit = UnitType.Treant }, 0, 0),
        (new() { QuestType = StunXUnits, Spell = Freeze }, 3, 0),
        (new() { QuestType = StunXUnits, Unit = UnitType.Treant }, 2, 0),
        (new() { QuestType = BuffXUnits, Spell = Spell_Rage }, 2, 0),
        (new() { QuestType = CastXSpellsOnUnit, Spell = Freeze, UnitMask = UnitMask.OnlyEnemy }, 3, 0),
        (new() { QuestType = CastXSpellsOnUnit, Spell = Freeze, UnitMask = UnitMask.OnlyMine }, 0, 0),
        (new() { QuestType = ComboSpells, Spell = Freeze, SourceSpell = Spell_Tornado }, 3, 0),
        (new() { QuestType = ComboSpells, Spell = Spell_Tornado, SourceSpell = Freeze }, 3, 0),
        (new() { QuestType = ComboSpells, Spell = Freeze, SourceSpell = Spell_Rage }, 0, 0),
        (new() { QuestType = DealXDamageWithSpell, Spell = Freeze }, 55, 0),
        (new() { QuestType = DealXDamageWithSpell, Spell = Meteor }, 0, 0),
        (new() { QuestType = DealXDamageWithUnit, Unit = UnitType.Brute }, 10, 0),
        (new() { QuestType = DealXDamageWithUnit, Unit = UnitType.Treant, UnitMask = UnitMask.OnlyBuffed }, 0, 30),
        (new() { QuestType = DealXDamageToUnit, Unit = UnitType.Treant }, 65, 0),
        (new() { QuestType = HealXDamageWithSpell }, 4, 0),
        (new() { QuestType = HealXDamageWithUnit, Unit = UnitType.Druid, UnitMask = UnitMask.OnlyMine }, 7, 0),
        (new() { QuestType = WinXBattlesWithoutLosingTowers }, 1, 1),
        (new() { QuestType = WinXBattlesInARow }, 0, 0),
    ];

    public void Dispose() => SettingsProvider.UseOnThisThread(null);

    [Fact]
    public void Each_quest_condition_counts_only_the_events_that_it_names()
    {
        Assert.All(Cases,
            row => Assert.Equal((row.Quest.QuestType, (row.Mine, row.Foes)), (row.Quest.QuestType, SpellRehearsal(row.Quest))));
    }

    /// <summary>A bot plays a deck with all the cards that quests ask for.</summary>
    [Fact]
    public void Every_battle_quest_advances_in_simulated_battles()
    {
        const int mostBattles = 40;
        UserEventType[] outside = [UserEventType.BattleFinished, UserEventType.SpellUpgraded, UserEventType.WizardUnlocked,
            UserEventType.WatchedReplay];
        var quests = TestWorld.Mechanics.QuestSettings!.AllQuests.Where(quest => !outside.Contains(quest.EventHandlers[1].Type))
            .ToList();
        SpellType[] deck =
        [
            SpawnUnit_Archer, SpawnUnit_Archer, SpawnUnit_Brute, SpawnUnit_Brute, SpawnUnit_Skeleton, SpawnUnit_Skeleton,
            SpawnUnit_Warrior,
            .. quests.Select(quest => quest.Spell).Where(card => card != 0).Distinct(),
        ];
        var counts = new int[quests.Count];
        for (var number = 0; number < mostBattles && Stuck().Any(); number++)
        {
            var battle = new Protocol.BattleInfo { id = $"quests-{number}", leftPlayer = Bot(deck), rightPlayer = Bot(deck) };
            battle.leftPlayer.activeQuestIds.AddRange(quests.Select(quest => quest.Id));
            var progress = Referee.Judge(battle, [], TestWorld.Mechanics, playOn: true).QuestProgress[Me];
            counts = [.. counts.Zip(progress, (sum, gain) => sum + gain.Quantity)];
        }
        Assert.Empty(Stuck());

        IEnumerable<int> Stuck() => quests.Where((_, i) => counts[i] == 0).Select(quest => quest.Id);
    }

    private static BattleParticipantInfo Bot(params SpellType[] deck)
    {
        var wizard = new Protocol.UserWizardInfo { wizardType = WizardType.Paragon };
        wizard.cards.AddRange(deck.Select(card => new Protocol.UserCardInfo { spellType = (int)card, level = 3 }));
        var user = new Protocol.UserInfo { level = 4, arenaLevel = 2 };
        return new() { isBot = true, difficulty = BotDifficulty.HardDifficulty, wizard = wizard, userInfo = user };
    }

    private static (int Mine, int Foes) SpellRehearsal(Quest quest)
    {
        quest.GenerateConditions(AllFilters);
        var rules = TestWorld.Mechanics.OnlineBattleSettings!;
        PlayerInitializationData Idle() => new(Bot(SpawnUnit_Warrior), rules) { PlayerType = WizardPlayerType.Simulator };
        var simulator = new BattleSimulator(
            new BattleInitializationData("skirmish", BattleType.Multiplayer, Idle(), Idle(), rules, null, 0, false),
            services: new BattleServices { Events = new Counting(quest) });
        rules.MapSettings!.InstantiateAll(simulator);
        using var current = CurrentBattle.Enter(simulator);
        var field = simulator.Controller;
        Creep Place(UnitType type, CreepOwner owner, int x) => field.SpawnCreep(type, owner, new NVector2(x, field.AllLanes[1]))!;
        Spell Cast(SpellType card, int lane = 1)
        {
            var spell = field.CastSpell(card, LevelInfo.NoUpgrades, new NVector2(0, field.AllLanes[lane]), Me, null, null)!;
            for (var i = 0; i < 10; i++)
                simulator.Tick(new Tick(simulator.CurrentGameTimeMilliseconds, true, default, null, null, null, false, null));
            return spell;
        }

        var brute = Place(UnitType.Brute, Me, -5);
        var druid = Place(UnitType.Druid, Me, -5);
        var treant = Place(UnitType.Treant, Foe, 4);
        Place(UnitType.Treant, Foe, 5);
        var skeleton = Place(UnitType.SkeletonSwordsman, Foe, 3);
        Cast(SpawnUnit_Skeleton, lane: 0);
        var frost = Cast(Freeze);
        Cast(Spell_Tornado);
        skeleton.Kill(skeleton);
        var rage = Cast(Spell_Rage);
        treant.TakeDamage(frost, 55, null);
        // Each hit alone would be rounded to zero.
        for (var i = 0; i < 40; i++)
            treant.TakeDamage(brute, 0.25f, null);
        brute.TakeDamage(treant, 30, null);
        brute.Heal(4, rage);
        brute.Heal(7, druid);
        return (Count(simulator.LeftPlayer!), Count(simulator.RightPlayer!));

        static int Count(WizardPlayer player) => ((BattleQuestTracker)player.QuestTracker).BattleEnded().Single().Quantity;
    }

    private sealed class Counting(Quest quest) : IBattleEvents
    {
        public IBattleQuestTracker CreateQuestTracker(WizardPlayer player) => new BattleQuestTracker(player.Owner, [quest]);
    }
}
