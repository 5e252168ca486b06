/*
 * Turns each enemy of a lane into one idea, in list order, so a lane without enemies yields an
 * empty list. Each Think collects the units within the card's radius around that enemy and has the
 * matching utility score them. The lava and meteor cards aim at the centre itself, while lightning
 * aims at the unit with the most maximum health in the area.
 */
namespace Gloamcraft.Battle;

// Cards that strike around one enemy: each enemy of the lane is tried as the centre.

public static class LavaRiftSpellThink
{
    public static List<AIIdeaResponse> Think(
        CardInfo card, List<Creep> enemyCreeps, List<CreepGroup> enemyCreepGroups, BrainMechanicsSettings aiSettings) =>
        enemyCreeps.ConvertAll(centre =>
        {
            var hit = UtilThink.FindAllCreepsInRadius(enemyCreeps, card.Settings!.SpellRadius, centre);
            return new AIIdeaResponse(
                card, centre.Position, centre.Lane, LavaRiftSpellUtility.CalculateScore(hit, card, aiSettings));
        });
}

public static class MeteorSpellThink
{
    public static List<AIIdeaResponse> Think(
        CardInfo card, List<Creep> enemyCreeps, List<CreepGroup> enemyCreepGroups, BrainMechanicsSettings aiSettings) =>
        enemyCreeps.ConvertAll(centre =>
        {
            var radius = card.Settings!.SpellRadius;
            var hit = UtilThink.FindAllCreepsInRadius(enemyCreeps, radius, centre);
            // Groups are searched with the same radius and centre as the units, so both inputs of
            // the score describe the same area.
            var groups = UtilThink.FindAllCreepGroupsInRadius(enemyCreepGroups, radius, centre);
            return new AIIdeaResponse(
                card, centre.Position, centre.Lane, MeteorUtility.CalculateScore(hit, groups, card, aiSettings));
        });
}

/// <summary>Strikes only the biggest unit of the area.</summary>
public static class LightningSpellThink
{
    public static List<AIIdeaResponse> Think(
        CardInfo card, List<Creep> enemyCreeps, List<CreepGroup> enemyCreepGroups, BrainMechanicsSettings aiSettings) =>
        enemyCreeps.ConvertAll(centre =>
        {
            // The search must find a unit with maximum health above 0, as the target is used
            // without a null check. Neighbouring centres can lead to the same target and so to
            // several ideas for it.
            var target = GetCreepWithMostMaxHP(UtilThink.FindAllCreepsInRadius(enemyCreeps, card.Settings!.SpellRadius, centre))!;
            return new AIIdeaResponse(
                card, target.Position, centre.Lane, LightningUtility.CalculateScore(target, card, aiSettings));
        });

    /// <summary>The first of equals; none of an empty list.</summary>
    public static Creep? GetCreepWithMostMaxHP(List<Creep> enemyCreeps)
    {
        Creep? biggest = null;
        var most = NFloat.Zero;
        for (var i = 0; i < enemyCreeps.Count; i++)
        {
            // Skipping equal values keeps the first: of 300, 500 and 500 the second unit wins.
            // Units with a maximum health of 0 are never chosen.
            if (enemyCreeps[i].MaxHealth <= most)
                continue;
            biggest = enemyCreeps[i];
            most = biggest.MaxHealth;
        }
        return biggest;
    }
}
