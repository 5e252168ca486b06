/*
 * Offers one idea for the lane, placed at the wizard's x and at the wizard's y shifted by the
 * lane's position. RageUtility scores it by how much attack damage the bot's own units in that
 * lane have together.
 */
namespace Gloamcraft.Battle;

public static class RageSpellThink
{
    [Weighs(SpellType.Spell_Rage)]
    internal static List<AIIdeaResponse> Think(CardInLane at) =>
        Think(at.Card, at.Own, at.Lane, at.MyWizard.Position, at.Settings);

    /// <summary>
    /// A lane without own units still yields an idea, with score 0. The count test also protects
    /// CalculateScore, which reads the first unit without checking.
    /// </summary>
    public static List<AIIdeaResponse> Think(
        CardInfo card, List<Creep> myCreeps, Lane lane, NVector2 wizardPos, BrainMechanicsSettings aiSettings) =>
        [new AIIdeaResponse(card, new NVector2(wizardPos.x, wizardPos.y + lane.Position), lane,
            myCreeps.Count > 0 ? RageUtility.CalculateScore(myCreeps, aiSettings) : NFloat.Zero)];
}

public static class RageUtility
{
    /// <summary>
    /// Compares the total attack damage of the lane with that of a few skeletons at the level of its highest unit.
    /// </summary>
    public static NFloat CalculateScore(List<Creep> myCreeps, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.Rage!;
        var leader = myCreeps[0];
        var total = 0L;
        for (var i = 0; i < myCreeps.Count; i++)
        {
            // On equal levels the earlier unit stays leader. Only its level data is used, to scale
            // the skeleton.
            if (myCreeps[i].Level > leader.Level)
                leader = myCreeps[i];
            total += (long)myCreeps[i].AttackDamage;
        }
        var reference = s.SkeletonCountFactor * UnitTypeLookup.Settings(UnitType.SkeletonSwordsman)!.AttackFor(leader.LevelInfo);
        // If a skeleton at that level hits for 100, the reference is 5 * 100 = 500, so a lane
        // total of 250 gives 0.5 and anything from 500 up gives 1.
        var ratio = MathNFloat.Min(NFloat.One, (float)total / reference);
        return s.GeneralParam * (s.HighDamageUnitParam1 + s.HighDamageUnitParam2 * ratio);
    }
}

public partial class RageBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat HighDamageUnitParam1 = 0, HighDamageUnitParam2 = 1;
    public NFloat SkeletonCountFactor = 5;
}

public partial class BrainMechanicsSettings
{
    [Streamed(Order = 7)] public RageBrainSettings? Rage;
}
