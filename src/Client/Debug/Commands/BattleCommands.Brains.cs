using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

public static partial class BattleCommands
{
    private const int ActionPriority = 10;

    public enum MinionAction { Reset, Walk, Attack, Death, Cheer, Stun, Charge, BrainWash }

    [ExecutableCommand, CommandSuggestion(0, typeof(ListCreepThoughts))]
    public static void AddThought(string thought, int priority)
    {
        var type = ListCreepThoughts.Find(thought) ?? throw new CommandException($"Thought {thought} not found.");
        Field.AllCreeps.ForEach(creep => SetThought(creep, type, priority));
    }

    [ExecutableCommand, CommandSuggestion(0, typeof(ListCreepThoughts))]
    public static void AddThoughtToCreep(string thought, int priority, long creepId)
    {
        var type = ListCreepThoughts.Find(thought) ?? throw new CommandException($"{thought} not found.");
        SetThought(CreepOf(creepId, ending: "."), type, priority);
    }

    [ExecutableCommand]
    public static void RestoreCreepBrains() => Field.AllCreeps.ForEach(creep => creep.RestoreBrain());

    [ExecutableCommand]
    public static void BrainWashCreeps() => Field.AllCreeps.ForEach(creep => creep.Brain.Clear());

    [ExecutableCommand]
    public static void BrainWashCreep(long creepId) => CreepOf(creepId).Brain.Clear();

    /// <summary>Only affects a unit that is already moving to a point.</summary>
    [ExecutableCommand]
    public static void OrderMove(long creepId, float x, float y) =>
        (CreepOf(creepId).CurrentAction as MoveToPointAction)?.TargetPoint = At(x, y);

    /// <summary>
    /// Puts a unit into a state in which its view plays the action. Wizards are ignored, because this would end the battle or
    /// they cannot move.
    /// </summary>
    [ExecutableCommand]
    public static string DoUnitAction(MinionAction action)
    {
        if (action == MinionAction.Charge)
        {
            ClearAllBattleObjects();
            SpawnWizard(WizardType.Necromancer, CreepOwner.RightPlayer, 5, 0);
        }
        else if (
            Field.AllCreeps.Where(creep => !creep.IsWizardly).MinBy(creep => creep.Owner != CreepOwner.LeftPlayer) is { } unit)
        {
            Drive(unit, action);
        }
        else
        {
            return "LeftPlayer unit missing, summong it with SpawnTestUnit";
        }
        return "";
    }

    private static void Drive(Creep unit, MinionAction action)
    {
        switch (action)
        {
            case MinionAction.Reset:
                unit.Brain.Clear();
                unit.Position = At(0, 0);
                Deactivate(unit.ActiveSpells);
                unit.ResetModifiers();
                break;
            case MinionAction.Walk:
                SetThought(unit, typeof(MoveStraightForwardThought), ActionPriority);
                break;
            case MinionAction.Attack:
                BrainWashCreep(SpawnUnit(UnitType.Melee, CreepOwner.RightPlayer, 1, 0));
                SetThought(unit, typeof(AttackCreepThought), ActionPriority);
                break;
            case MinionAction.Death:
                unit.TakeDamage(unit, 10000, null);
                break;
            case MinionAction.Cheer:
                Field.Simulator.DeclareWinner(CreepOwner.LeftPlayer);
                break;
            case MinionAction.Stun:
                unit.PutASpellOnMe(SpellType.Lightning, LevelInfo.NoUpgrades, CreepOwner.RightPlayer, NFloat.Zero, null);
                break;
            case MinionAction.BrainWash:
                unit.Brain.Clear();
                break;
        }
    }

    private static void SetThought(Creep creep, Type type, int priority)
    {
        var thought = (AiThought)Activator.CreateInstance(type)!;
        thought.Priority = priority;
        creep.Brain.Add(thought);
    }

    private static Creep CreepOf(long id, string ending = "") =>
        Find(Field, id) ?? throw new CommandException($"Creep with id {id} not found{ending}");
}

public static class ListCreepThoughts
{
    private static IEnumerable<Type> Types =>
        typeof(AiThought).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(AiThought)));

    public static List<string> GetSuggestions() => [.. Types.Select(ListAllTypes.NameOf)];

    public static Type? Find(string name) => Types.FirstOrDefault(type => ListAllTypes.NameOf(type) == name);
}
