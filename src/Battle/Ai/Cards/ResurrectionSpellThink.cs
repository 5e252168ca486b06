namespace Gloamcraft.Battle;

/// <summary>Aims at the first unit that can be resurrected.</summary>
public static class ResurrectionSpellThink
{
    [Weighs(SpellType.Resurrection)]
    internal static List<AIIdeaResponse> Think(CardInLane at) => Think(at.Card, at.Fallen, at.Lane, at.Settings);

    public static List<AIIdeaResponse> Think(CardInfo card, List<Creep> deadCreeps, Lane lane, BrainMechanicsSettings aiSettings)
    {
        var revived = MyPotentialyRevivedCreeps(deadCreeps, card);
        if (revived.Count == 0)
            return [];
        var score = ResurrectionUtility.CalculateScore(card.ManaCost, card.LevelInfo, revived, aiSettings);
        return [new AIIdeaResponse(card, revived[0].Position, revived[0].Lane, score)];
    }

    public static List<Creep> MyPotentialyRevivedCreeps(List<Creep> deadCreeps, CardInfo card)
    {
        var limit = ((ResurrectionSpellSettings)card.Settings!).DeadTime;
        return deadCreeps.FindAll(creep => creep.TimeSinceDeath <= limit && creep.Owner == card.Owner);
    }
}

public static class ResurrectionUtility
{
    /// <summary>Bots do not play the card if Preparation has made it free. Recorded battles depend on this.</summary>
    public static NFloat CalculateScore(
        int manaCost, LevelInfo cardLevel, List<Creep> myPotentialyRevivedCreeps, BrainMechanicsSettings aiSettings)
    {
        if (manaCost == 0)
            return NFloat.Zero;
        var s = aiSettings.Resurrection!;
        var health = s.healthBaseFactor + s.healthIncreaseByLevelFactor * cardLevel.Level;
        var value = GetManaRoi(myPotentialyRevivedCreeps, health);
        var roi = value >= manaCost ? MathNFloat.Min(NFloat.One, value / (s.manaRoiFactor * manaCost)) : NFloat.Zero;
        return s.GeneralParam * (s.ManaRoiParam1 + s.ManaRoiParam2 * roi);
    }

    /// <summary>
    /// The mana value of the units. A unit that returns with more than its maximum health counts for more than it cost.
    /// </summary>
    public static NFloat GetManaRoi(List<Creep> creeps, NFloat healthResorected)
    {
        var sum = NFloat.Zero;
        for (var i = 0; i < creeps.Count; i++)
            sum += UtilThink.CreepPowerLevel(creeps[i]) * MathNFloat.Max(NFloat.One, healthResorected / creeps[i].MaxHealth);
        return sum;
    }
}

public partial class ResurrectionBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat ManaRoiParam1 = 0.2f, ManaRoiParam2 = 0.8f;
    public NFloat manaRoiFactor = 2;
    public NFloat healthBaseFactor = 134;
    public NFloat healthIncreaseByLevelFactor = 22;
}

public partial class BrainMechanicsSettings
{
    [Streamed(Order = 43)] public ResurrectionBrainSettings? Resurrection;
}
