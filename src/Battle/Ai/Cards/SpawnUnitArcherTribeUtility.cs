/*
 * Scores this unit card from the state of all three lanes together, not of one lane. Battles in
 * progress and lanes without enemy splash damage raise the score, and so does holding either of
 * two partner cards. The factors are averaged over the lanes, then weighted and multiplied.
 */
using static Gloamcraft.Battle.CommonSpellUtilities;

namespace Gloamcraft.Battle;

public static class SpawnUnitArcherTribeUtility
{
    [Weighs(SpellType.SpawnUnit_ArcherDivision)]
    internal static NFloat CalculateScore(CardInLane at) =>
        CalculateScore(at.EnemyByLane, at.OwnByLane, at.Player.CardsInHand, at.Settings);

    public static NFloat CalculateScore(
        List<List<Creep>> enemyCreepsPerLane, List<List<Creep>> myCreepsPerLane, CardsInHand cardsInHand,
        BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitArcherTribe!;
        var noSplash = NFloat.Zero;
        for (var i = 0; i < enemyCreepsPerLane.Count; i++)
            noSplash += NFloat.One - EnemyHasSplashDamageCreepFactor(enemyCreepsPerLane[i]);
        // The sum runs over the whole list but is divided by a fixed 3, and the battle average
        // reads indexes 0 to 2, so both lists need exactly three lanes, empty ones included. One
        // lane with a splash factor of 1 and two with 0 give 2 / 3, and a term of 0.8.
        noSplash /= 3;
        var battle = (BattleOnLaneFactor(myCreepsPerLane[0], enemyCreepsPerLane[0])
            + BattleOnLaneFactor(myCreepsPerLane[1], enemyCreepsPerLane[1])
            + BattleOnLaneFactor(myCreepsPerLane[2], enemyCreepsPerLane[2])) / 3;
        return s.GeneralParam * (s.SupportBattleParam1 + s.SupportBattleParam2 * battle)
            * (s.EnemySplashParam1 + s.EnemySplashParam2 * noSplash)
            * (s.SpectreInHandParam1 + s.SpectreInHandParam2 * InHand(cardsInHand, SpellType.SpawnUnit_Magic))
            * (s.ArchLeaderInHandParam1 + s.ArchLeaderInHandParam2 * InHand(cardsInHand, SpellType.SpawnUnit_ArcherLeader));
    }

    /// <summary>
    /// Gives 1 or 0; further copies of the card change nothing.
    /// </summary>
    private static NFloat InHand(CardsInHand hand, SpellType type) => hand.Cards.Exists(card => card.SpellType == type) ? 1 : 0;
}

public partial class SpawnUnitArcherTribeBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat SupportBattleParam1 = 0.1f, SupportBattleParam2 = 0.9f;
    public NFloat EnemySplashParam1 = 0.4f, EnemySplashParam2 = 0.6f;
    /// <summary>
    /// A missing partner card costs a fifth of the score; lacking both leaves 0.8 * 0.8 = 0.64.
    /// </summary>
    public NFloat SpectreInHandParam1 = 0.8f, SpectreInHandParam2 = 0.2f;
    public NFloat ArchLeaderInHandParam1 = 0.8f, ArchLeaderInHandParam2 = 0.2f;
}

public partial class BrainMechanicsSettings
{
    [Streamed(Order = 32)] public SpawnUnitArcherTribeBrainSettings? SpawnUnitArcherTribe;
}
