/*
 * Scores an Arrows card from two sets of enemies: those within its radius of the wizard now, and
 * those in a wider ring that may soon be. ArrowsSpellThink collects both sets and hands them to
 * ArrowsUtility, which multiplies four weighted factors: kills, damage dealt, worth of the kills,
 * and whether to wait. With the default settings the last two act as switches, so either can bring
 * the score to 0. The play is returned even then.
 */
using static Gloamcraft.Battle.CommonSpellUtilities;

namespace Gloamcraft.Battle;

/// <summary>Arrows always hit the area around the caster's own wizard, so this card has one play without a target.</summary>
public static class ArrowsSpellThink
{
    private static readonly NFloat Wide = 1.5f;

    /// <summary>
    /// Takes the enemies of all lanes, because the area lies around the wizard and not in a lane.
    /// The score therefore does not depend on which lane is passed in.
    /// </summary>
    [Weighs(SpellType.Spell_Arrows)]
    internal static List<AIIdeaResponse> Think(CardInLane at) => Think(at.Card, at.AllEnemy, at.MyWizard, at.Settings);

    public static List<AIIdeaResponse> Think(
        CardInfo card, List<Creep> enemyCreeps, WizardCreep wizard, BrainMechanicsSettings aiSettings)
    {
        var radius = card.Settings!.SpellRadius;
        var hit = UtilThink.FindAllCreepsInRadiusOfArrows(enemyCreeps, radius, wizard.Position);
        // Units already hit are removed, so the same unit cannot argue both for playing now and
        // for waiting. Attacking units are left out too and never make the bot wait.
        var coming = UtilThink.FindAllCreepsInRadiusOfArrows(enemyCreeps, radius * Wide, wizard.Position)
            .FindAll(creep =>
                !hit.Contains(creep) && creep.CurrentActionType != CreepActionType.Attack && CreepOnCloserHalf(creep, wizard));
        return [new AIIdeaResponse(
            card, NVector2.zero, null, ArrowsUtility.CalculateScore(hit, card, aiSettings, wizard, coming))];
    }

    /// <summary>
    /// Compares horizontal distance only, and strictly: with a half width of 10, a unit 9.9 away
    /// passes and one 10 away does not. Needs a current battle for the grid.
    /// </summary>
    public static bool CreepOnCloserHalf(Creep creep, WizardCreep wizard) =>
        MathNFloat.Abs(creep.Position.x - wizard.Position.x) < CurrentBattle.Controller.Grid.HalfWidth;
}

public static class ArrowsUtility
{
    private static readonly NFloat BadlyHurt = 0.3f;

    /// <summary>When the player can afford a second Arrows card, units that only two volleys would kill count as well.</summary>
    public static NFloat CalculateScore(
        List<Creep> enemyCreeps, CardInfo card, BrainMechanicsSettings aiSettings, WizardCreep wizard,
        List<Creep> shouldWaitForCreeps)
    {
        var s = aiSettings.Arrows!;
        var damage = card.PrimaryAbsoluteDamage;
        var died = UnitsDiedFactor(enemyCreeps, damage, s.UnitsDiedThinkFactor);
        var dealt = DamageDealtFactor(enemyCreeps, damage, s.DamageDealtThinkFactor);
        var killed = UnitsDied(enemyCreeps, damage);
        var player = wizard.MyWizardPlayer!;
        // Tried only if one volley kills nothing. A card that costs 3 needs 6 mana here. Both died
        // and killed are recomputed, since the worth check below reads killed; dealt stays at the
        // damage of one volley.
        if (died == NFloat.Zero && player.Mana >= 2 * card.ManaCost && MoreThanOneArrows(player))
        {
            died = UnitsDiedFactor(enemyCreeps, 2 * damage, 2 * s.UnitsDiedThinkFactor);
            killed = UnitsDied(enemyCreeps, 2 * damage);
        }
        var health = wizard.CurrentHealthPercent;
        // A badly hurt wizard does not wait: at 0.3 health or less the units on their way are
        // ignored.
        var moreAreComing = s.ShouldWaitForCreepsDamageFactor < UtilThink.GetTotalDamage(shouldWaitForCreeps)
            && health > BadlyHurt;
        NFloat now = moreAreComing ? 0 : 1;
        // The condition covers both comparisons: either kills whose total damage exceeds the
        // limit, or a wizard below half health, gives 1. A total of exactly 800 is not enough by
        // default.
        NFloat worthIt = s.KilledUnitsDamageFactor < UtilThink.GetTotalDamage(killed) || health < NFloat.Half ? 1 : 0;
        // Each factor is a base plus a weight times its input. With the defaults, died 0, dealt
        // 0.5 and both switches at 1 give 0.2 * 0.7 = 0.14.
        return s.GeneralParam * (s.UnitsDiedParam1 + s.UnitsDiedParam2 * died)
            * (s.DamageDealtParam1 + s.DamageDealtParam2 * dealt)
            * (s.KilledUnitsDamageParam1 + s.KilledUnitsDamageParam2 * worthIt)
            * (s.ShouldWaitForCreepsParam1 + s.ShoudlWaitForCreepsParam22 * now);
    }

    /// <summary>
    /// A card being scored counts as well if it is still in the hand, hence more than one.
    /// </summary>
    public static bool MoreThanOneArrows(WizardPlayer wizard) =>
        wizard.CardsInHand.Cards.FindAll(static card => card.SpellType == SpellType.Spell_Arrows).Count > 1;
}

public partial class ArrowsBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat UnitsDiedParam1 = 0.2f, UnitsDiedParam2 = 0.8f;
    public NFloat DamageDealtParam1 = 0.4f, DamageDealtParam2 = 0.6f;
    public NFloat KilledUnitsDamageParam1 = 0, KilledUnitsDamageParam2 = 1;
    public NFloat ShouldWaitForCreepsParam1 = 0, ShouldWaitForCreepsParam2 = 1;
    public NFloat ShoudlWaitForCreepsParam22 = 1;
    public NFloat UnitsDiedThinkFactor = 2;
    public NFloat DamageDealtThinkFactor = 400;
    public NFloat KilledUnitsDamageFactor = 800;
    public NFloat ShouldWaitForCreepsDamageFactor = 800;
    public NFloat ManaRoiFactor = 5;
}

public partial class BrainMechanicsSettings
{
    /// <summary>
    /// May be null, but CalculateScore reads it without a check, so it must be set before an Arrows
    /// card is scored.
    /// </summary>
    [Streamed(Order = 3)] public ArrowsBrainSettings? Arrows;
}
