/*
 * Builds the ideas for cards that are not tried per enemy. Most of the Think methods return
 * exactly one idea with a zero position and no lane, and differ only in what they pass to their
 * utility. Resurrection is the exception: it takes position and lane from a dead unit and returns
 * no idea when none qualifies.
 */
namespace Gloamcraft.Battle;

// Cards that act on the whole battle. They aim nowhere.

/// <summary>Arrows fall around the own wizard.</summary>
public static class ArrowsSpellThink
{
    /// <summary>
    /// Widens the radius for units that may soon be hit: a radius of 4 is searched up to 6.
    /// </summary>
    private static readonly NFloat Wide = 1.5f;

    public static List<AIIdeaResponse> Think(
        CardInfo card, List<Creep> enemyCreeps, WizardCreep wizard, BrainMechanicsSettings aiSettings)
    {
        var radius = card.Settings!.SpellRadius;
        var hit = UtilThink.FindAllCreepsInRadiusOfArrows(enemyCreeps, radius, wizard.Position);
        // Units in the outer ring count only while they are not attacking and are less than half
        // the grid from the wizard. Those already in hit are removed so that no unit is passed in
        // both lists.
        var coming = UtilThink.FindAllCreepsInRadiusOfArrows(enemyCreeps, radius * Wide, wizard.Position)
            .FindAll(creep =>
                !hit.Contains(creep) && creep.CurrentActionType != CreepActionType.Attack && CreepOnCloserHalf(creep, wizard));
        return [new AIIdeaResponse(
            card, NVector2.zero, null, ArrowsUtility.CalculateScore(hit, card, aiSettings, wizard, coming))];
    }

    public static bool CreepOnCloserHalf(Creep creep, WizardCreep wizard) =>
        MathNFloat.Abs(creep.Position.x - wizard.Position.x) < CurrentBattle.Controller.Grid.HalfWidth;
}

public static class FortifySpellThink
{
    public static List<AIIdeaResponse> Think(
        CardInfo card, List<Creep> enemyCreeps, List<CreepGroup> enemyCreepGroups, BrainMechanicsSettings aiSettings) =>
        [new AIIdeaResponse(card, NVector2.zero, null, FortifyUtility.CalculateScore(aiSettings))];
}

public static class DrawNextCardSpellThink
{
    public static List<AIIdeaResponse> Think(
        CardInfo card, List<Creep> enemyCreeps, List<CreepGroup> enemyCreepGroups, BrainMechanicsSettings aiSettings) =>
        [new AIIdeaResponse(card, NVector2.zero, null, DrawNextCardUtility.CalculateScore(aiSettings))];
}

public static class PreparationSpellThink
{
    public static List<AIIdeaResponse> Think(CardInfo card, BrainMechanicsSettings aiSettings, WizardPlayer wizard) =>
        [new AIIdeaResponse(card, NVector2.zero, null, PreparationUtility.CalculateScore(aiSettings, wizard))];
}

/// <summary>Aims at the first unit that can come back.</summary>
public static class ResurrectionSpellThink
{
    public static List<AIIdeaResponse> Think(CardInfo card, List<Creep> deadCreeps, Lane lane, BrainMechanicsSettings aiSettings)
    {
        var revived = MyPotentialyRevivedCreeps(deadCreeps, card);
        // Also protects the access to the first element below.
        if (revived.Count == 0)
            return [];
        // The score covers all units that qualify, although the idea points at the first one only.
        var score = ResurrectionUtility.CalculateScore(card.ManaCost, card.LevelInfo, revived, aiSettings);
        return [new AIIdeaResponse(card, revived[0].Position, revived[0].Lane, score)];
    }

    public static List<Creep> MyPotentialyRevivedCreeps(List<Creep> deadCreeps, CardInfo card)
    {
        // The cast throws for a card with another kind of settings.
        var limit = ((ResurrectionSpellSettings)card.Settings!).DeadTime;
        // The time limit is inclusive. The order of the dead units is kept, which decides where
        // the card aims.
        return deadCreeps.FindAll(creep => creep.TimeSinceDeath <= limit && creep.Owner == card.Owner);
    }
}
