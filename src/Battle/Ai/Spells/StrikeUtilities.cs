/*
 * Scores damage cards by what they would kill and hurt. Each score starts from the card's
 * PrimaryAbsoluteDamage, turns it into factors, mostly through the shared spell helpers, and
 * multiplies brackets of the form Param1 + Param2 * factor. Meteor and lightning also weigh the
 * mana value of the target and give zero for targets they rule out. Arrows look further, at the
 * wizard's health, mana and hand and at enemies worth waiting for. The settings block of the card
 * must be present.
 */
using static Gloamcraft.Battle.CommonSpellUtilities;

namespace Gloamcraft.Battle;

// How good a strike is at what it hits. Products run from left to right: their rounding is part of the score.

public static class LavaRiftSpellUtility
{
    public static NFloat CalculateScore(List<Creep> enemyCreeps, CardInfo card, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.LavaRift!;
        var damage = card.PrimaryAbsoluteDamage;
        var died = UnitsDiedFactor(enemyCreeps, damage, s.UnitsDiedThinkFactor);
        var dealt = DamageDealtFactor(enemyCreeps, damage, s.DamageDealtThinkFactor);
        return s.GeneralParam * (s.UnitsDiedParam1 + s.UnitsDiedParam2 * died)
            * (s.DamageDealtParam1 + s.DamageDealtParam2 * dealt);
    }
}

public static class ScorchingRayUtility
{
    /// <summary>
    /// Stands in for a kill factor of zero when the ray still hurts something.
    /// </summary>
    private static readonly NFloat LittleButSomething = 0.01f;

    public static NFloat CalculateScore(List<Creep> enemyCreeps, CardInfo card, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.ScorchingRay!;
        var damage = card.PrimaryAbsoluteDamage;
        var killed = UnitsDiedDamageFactor(enemyCreeps, damage, s.UnitsDiedDamageThinkFactor);
        var dealt = ActualDamageDealtFactor(enemyCreeps, damage, s.DamageDealtThinkFactor);
        // Without this, a UnitsDiedParam1 of zero would make the whole product zero for a strike
        // that only wounds. With it, the bracket keeps 0.01 * UnitsDiedParam2.
        if (killed == NFloat.Zero && dealt != NFloat.Zero)
            killed = LittleButSomething;
        return s.GeneralParam * (s.UnitsDiedParam1 + s.UnitsDiedParam2 * killed)
            * (s.DamageDealtParam1 + s.DamageDealtParam2 * dealt);
    }
}

public static class MeteorUtility
{
    private static readonly NFloat LittleButSomething = 0.01f;

    public static NFloat CalculateScore(
        List<Creep> enemyCreeps, List<CreepGroup> enemyCreepGroups, CardInfo card, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.Meteor!;
        var damage = card.PrimaryAbsoluteDamage;
        var died = UnitsDiedFactor(enemyCreeps, damage, s.UnitsDiedThinkFactor);
        var dealt = ActualDamageDealtFactor(enemyCreeps, damage, s.DamageDealtThinkFactor);
        var high = EnemyHighDamageCreepFactor(enemyCreeps, aiSettings);
        var power = UtilThink.CreepGroupsPowerLevel(enemyCreepGroups);
        // A lane of low total power isn't worth the card, whatever the other factors say.
        if (power < 4)
            return NFloat.Zero;
        if (died == NFloat.Zero && dealt != NFloat.Zero)
            died = LittleButSomething;
        // Reaches 1 once the enemies' power equals the card's cost; more power adds nothing.
        var roi = MathNFloat.Min(NFloat.One, power / card.ManaCost);
        return s.GeneralParam * (s.UnitsDiedParam1 + s.UnitsDiedParam2 * died)
            * (s.DamageDealtParam1 + s.DamageDealtParam2 * dealt)
            * (s.EnemyDamageParam1 + s.EnemyDamageParam2 * high) * (s.ManaRoiParam1 + s.ManaRoiParam2 * roi);
    }
}

public static class LightningUtility
{
    /// <summary>
    /// The exchange rate between the two stats: one point of attack weighs as much as 1.5 points of
    /// health.
    /// </summary>
    private static readonly NFloat DamageToHealth = 1.5f;

    public static NFloat CalculateScore(Creep enemyCreep, CardInfo card, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.Lightning!;
        var roi = ManaRoiFactor(enemyCreep, card, aiSettings);
        // Attack 40 and health 60 make 40 * 1.5 + 60 = 120; with a healthDamageFactor of 240 that
        // is 0.5. Current health is used, so a wounded unit is a weaker target.
        var strength = MathNFloat.Min(
            NFloat.One, (enemyCreep.AttackDamage * DamageToHealth + enemyCreep.CurrentHealth) / s.healthDamageFactor);
        if (enemyCreep.Type is UnitType.Statue or UnitType.SkeletonSwordsman)
            return NFloat.Zero;
        return s.GeneralParam * (s.ManaRoiParam1 + s.ManaRoiParam2 * roi)
            * (s.healthDamageParam1 + s.healthDamageParam2 * strength);
    }

    /// <summary>What the unit cost its owner; nothing for one that is weaker than a plain warrior of its level.</summary>
    public static NFloat ManaRoiFactor(Creep creep, CardInfo card, BrainMechanicsSettings aiSettings)
    {
        // The reference warrior takes the unit's own level, so a high level alone doesn't make a
        // unit look dear.
        var warrior = UnitTypeLookup.Settings(UnitType.Melee)!;
        var reference = warrior.AttackFor(creep.LevelInfo) * DamageToHealth + warrior.MaxHealthFor(creep.LevelInfo);
        if (creep.MaxHealth + creep.AttackDamage < reference || creep.ParentSpell is not { } spell)
            return NFloat.Zero;
        // The pattern also keeps a null or empty troop out of the division below.
        if (spell.SpawnedCreeps is not { Count: > 0 } troop)
            return NFloat.Zero;
        // The card's cost is split among the units it spawned: 6 mana for a troop of 3 makes 2 for
        // each, before ManaRoiFactor scales it.
        return MathNFloat.Min(NFloat.One, spell.Settings!.ManaCost / troop.Count / aiSettings.Lightning!.ManaRoiFactor);
    }
}

public static class ArrowsUtility
{
    /// <summary>
    /// At or below this share of health the wizard no longer waits for more enemies.
    /// </summary>
    private static readonly NFloat BadlyHurt = 0.3f;

    /// <summary>With a second volley at hand, what only two of them kill counts too.</summary>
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
        // A second volley is considered only if the first kills nothing and both the mana and a
        // second card are there. With damage 50, the kills are then judged at 100.
        if (died == NFloat.Zero && player.Mana >= 2 * card.ManaCost && MoreThanOneArrows(player))
        {
            // The think factor doubles along with the damage, while dealt keeps its value for one
            // volley.
            died = UnitsDiedFactor(enemyCreeps, 2 * damage, 2 * s.UnitsDiedThinkFactor);
            killed = UnitsDied(enemyCreeps, 2 * damage);
        }
        var health = wizard.CurrentHealthPercent;
        var moreAreComing = s.ShouldWaitForCreepsDamageFactor < UtilThink.GetTotalDamage(shouldWaitForCreeps)
            && health > BadlyHurt;
        // While it pays to wait, the last bracket falls back to ShouldWaitForCreepsParam1 alone.
        NFloat now = moreAreComing ? 0 : 1;
        // A wizard below half health takes the strike as worth it even if the kills are poor.
        NFloat worthIt = s.KilledUnitsDamageFactor < UtilThink.GetTotalDamage(killed) || health < NFloat.Half ? 1 : 0;
        return s.GeneralParam * (s.UnitsDiedParam1 + s.UnitsDiedParam2 * died)
            * (s.DamageDealtParam1 + s.DamageDealtParam2 * dealt)
            * (s.KilledUnitsDamageParam1 + s.KilledUnitsDamageParam2 * worthIt)
            * (s.ShouldWaitForCreepsParam1 + s.ShoudlWaitForCreepsParam22 * now);
    }

    /// <summary>
    /// Two cards must be in hand, and the one being scored counts if it is still there.
    /// </summary>
    public static bool MoreThanOneArrows(WizardPlayer wizard) =>
        wizard.CardsInHand.Cards.FindAll(static card => card.SpellType == SpellType.Spell_Arrows).Count > 1;
}
