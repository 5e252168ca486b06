using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>Finds the best target for a card of the player in a tutorial. It does not change the battle.</summary>
public static class MiniAI
{
    private const CreepOwner Owner = CreepOwner.LeftPlayer;

    private static readonly NFloat LowHealthShare = 0.15f, MinimumAge = 1f, SpawnCoolDown = 2f;

    /// <summary>Returns the position of the unit with the most health that has been on the field for some time.</summary>
    /// <param name="onlyTheBestMoves">If true, units that are almost dead or have just appeared are ignored.</param>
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
