/*
 * Scores freezing the enemies of one lane and offers it as one play aimed at the first enemy in
 * the list. FreezeUtility drops statues, then multiplies five weighted factors drawn from the
 * fight in the lane, the enemies' damage and the wizard's health. By default three of them, for
 * losing the lane, unit damage and usefulness, have a base of 0, so each can cancel the play
 * alone.
 */
using static Gloamcraft.Battle.CommonSpellUtilities;

namespace Gloamcraft.Battle;

public static class FreezeSpellThink
{
    [Weighs(SpellType.Freeze)]
    internal static List<AIIdeaResponse> Think(CardInLane at) => Think(at.MyWizard, at.Card, at.Own, at.Enemy, at.Settings);

    public static List<AIIdeaResponse> Think(
        WizardCreep myWizard, CardInfo card, List<Creep> myCreeps, List<Creep> enemyCreeps, BrainMechanicsSettings aiSettings)
    {
        // Without this check, reading enemyCreeps[0] below would throw.
        if (enemyCreeps.Count == 0)
            return [];
        var score = FreezeUtility.CalculateScore(myWizard, myCreeps, enemyCreeps, aiSettings);
        // The target comes from the unfiltered list, so it can be a statue even though statues do
        // not count in the score.
        return [new AIIdeaResponse(card, enemyCreeps[0].Position, enemyCreeps[0].Lane, score)];
    }
}

public static class FreezeUtility
{
    /// <summary>Statues are not counted, because they cannot move anyway.</summary>
    public static NFloat CalculateScore(
        WizardCreep myWizard, List<Creep> myCreeps, List<Creep> enemyCreepsWithStatue, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.Freeze!;
        var enemies = enemyCreepsWithStatue.FindAll(static creep => creep.Type != UnitType.Statue);
        // A share of the grid's width: 0.33 on a grid 30 wide gives 9.9. Only the horizontal
        // distance to the wizard is compared with it.
        var reach = s.EnemyCloseFactor * CurrentBattle.Controller.Grid.Width;
        var wizardX = myWizard.Position.x;
        var close = enemies.Exists(creep => reach > MathNFloat.Abs(creep.Position.x - wizardX));
        var battle = BattleOnLaneFactor(myCreeps, enemies);
        var high = EnemyHighDamageCreepFactor(enemies, aiSettings);
        // Freezing counts as useful if own units are in the lane or some enemy is already
        // attacking.
        NFloat useful = myCreeps.Count > 0 || enemies.Exists(static creep => creep.CurrentActionType == CreepActionType.Attack)
            ? 1
            : 0;
        NFloat damage = s.UnitsDamageFactor < UtilThink.GetTotalDamage(enemies) || myWizard.CurrentHealthPercent < NFloat.Half
            ? 1
            : 0;
        // With no enemy close and no own units in the lane, this stays 0, which by default makes
        // the whole score 0.
        var losing = close || myCreeps.Count > 0 ? Losing(enemies, myCreeps, s.AttackFavorFactor) : NFloat.Zero;
        return s.GeneralParam * (s.SupportClashedParam1 + s.SupportClashedParam2 * battle)
            * (s.HighDamageParam1 + s.HighDamageParam2 * high) * (s.LoosingLaneParam1 + s.LoosingLaneParam2 * losing)
            * (s.UnitsDamageParam1 + s.UnitsDamageParam2 * damage) * (s.FreezeUsefulParam1 + s.FreezeUsefulParam2 * useful);
    }

    /// <summary>
    /// The enemy's lead as a share of its own strength: 100 against 40 gives 0.6. An equal or
    /// stronger own side gives 0, and the check for zero strength prevents a division by zero.
    /// </summary>
    private static NFloat Losing(List<Creep> enemies, List<Creep> myCreeps, NFloat attackFavor)
    {
        var enemy = DamageStrengthFactor(enemies, attackFavor);
        return enemy > NFloat.Zero
            ? MathNFloat.Max((enemy - DamageStrengthFactor(myCreeps, attackFavor)) / enemy, NFloat.Zero) : NFloat.Zero;
    }
}

public partial class FreezeBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat SupportClashedParam1 = 0.2f, SupportClashedParam2 = 0.8f;
    public NFloat HighDamageParam1 = 0.4f, HighDamageParam2 = 0.6f;
    public NFloat LoosingLaneParam1 = 0, LoosingLaneParam2 = 1;
    public NFloat UnitsDamageParam1 = 0, UnitsDamageParam2 = 1;
    public NFloat FreezeUsefulParam1 = 0, FreezeUsefulParam2 = 1;
    public NFloat AttackFavorFactor = 1.5f;
    public NFloat EnemyCloseFactor = 0.33f;
    public NFloat UnitsDamageFactor = 800;
}

public partial class BrainMechanicsSettings
{
    /// <summary>
    /// Must be set before a Freeze card is scored, because CalculateScore does not check for null.
    /// </summary>
    [Streamed(Order = 38)] public FreezeBrainSettings? Freeze;
}
