/*
 * Ties each reason for refusing a cast to a text key and asks BattleTexts for it on every read, so
 * no text is kept here that could go stale after a change of language.
 * SpellSettings.WhatIsWrongWith chooses among several of these messages when it explains why a
 * creep is not a valid target.
 */
namespace Gloamcraft.Battle;

/// <summary>The reason why a card cannot be cast at a position, in the current language.</summary>
public static class FailMessage
{
    public static string TargetPassedAway => BattleTexts.Get("error_message_cannot_cast_unit_died");
    public static string CannotCastOnYourWizard => BattleTexts.Get("error_message_cannot_cast_on_your_wizard");
    public static string CannotCastOnEnemyWizard => BattleTexts.Get("error_message_cannot_cast_on_enemy_wizard");
    public static string CannotCastOnYourTower => BattleTexts.Get("error_message_cannot_cast_on_your_tower");
    public static string CannotCastOnEnemyTower => BattleTexts.Get("error_message_cannot_cast_on_enemy_tower");
    public static string AlreadyHaveSpell => BattleTexts.Get("error_message_already_have_spell");
    /// <summary>
    /// Also shown for creeps that are untargetable, not only for immune ones.
    /// </summary>
    public static string IsSpellImune => BattleTexts.Get("error_message_is_spell_immune");
    public static string TooFarAwayFromWizard => BattleTexts.Get("error_message_must_cast_near_wizard");
    public static string CannotCastOnEnemy => BattleTexts.Get("error_message_cannot_cast_on_enemy");
    public static string CannotCastOnYourUnits => BattleTexts.Get("error_message_cannot_cast_on_your_own_unit");
    public static string MustCastOnEnemyUnits => BattleTexts.Get("error_message_must_be_casted_on_enemy_units");
    public static string MustCastOnYourOwnUnits => BattleTexts.Get("error_message_must_be_casted_on_your_own_units");
    /// <summary>
    /// Uses the same key as TooFarAwayFromWizard, so an edit to that text changes both messages.
    /// </summary>
    public static string OnlyInZoneOfControl => BattleTexts.Get("error_message_must_cast_near_wizard");
    public static string NeedsCloseEnemy => BattleTexts.Get("error_message_need_close_enemy");
    /// <summary>
    /// WhatIsWrongWith returns this when CanMove is false, so the text speaks of not moving rather
    /// than of a stun.
    /// </summary>
    public static string CannotCastOnStunnedUnit => BattleTexts.Get("error_message_can_not_move");
    public static string NoTargetsInRadius => BattleTexts.Get("error_message_no_targets_in_radius");
}
