using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>Finds the unit at which a tutorial would aim one of the player's cards. It only reads the battle.</summary>
public static class MiniAI
{
    private const CreepOwner Owner = CreepOwner.LeftPlayer;

    private static readonly NFloat LowHealthShare = 0.15f, MinimumAge = 1f, SpawnCoolDown = 2f;

    /// <summary>The healthiest of those that have been on the field for a while.</summary>
    /// <param name="onlyTheBestMoves">Rather none than one that is nearly dead, or has only just come.</param>
    public static NVector2? FindBestTarget(BattleLogicController battle, SpellSettings settings, bool onlyTheBestMoves)
    {
        var all = battle.FindAllCreeps(settings.GetTargetMask(Owner),
            creep => settings.ShouldCreepBeIncludedInTargets(creep, Owner, null));
        var best = all.FindAll(static creep => creep.CurrentHealthPercent >= LowHealthShare
            && creep.TimeSinceInitialization >= MinimumAge);
        return (best.Count > 0 || onlyTheBestMoves ? best : all)
            .MaxBy(static creep =>
                (creep.TimeSinceInitialization >= SpawnCoolDown, creep.CurrentHealthPercent, creep.CurrentHealth))
            ?.Position;
    }
}
