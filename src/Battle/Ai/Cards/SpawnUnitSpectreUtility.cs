/*
 * Rates playing the Spectre by how many creeps the bot has on the whole field, so the lane itself
 * has no influence. Two limits from the settings switch terms on, and a third term covers the
 * range between them.
 */
namespace Gloamcraft.Battle;

public static class SpawnUnitSpectreUtility
{
    [Weighs(SpellType.SpawnUnit_Magic)]
    internal static NFloat CalculateScore(CardInLane at) => CalculateScore(at.AllOwn, at.Settings);

    public static NFloat CalculateScore(List<Creep> myCreeps, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitSpectre!;
        int count = myCreeps.Count, first = s.FirstNumberOfCreepsFactor, second = s.SecondNumberOfCreepsFactor;
        // Reaching a limit exactly counts. With the default zero base of the first term, 4 creeps
        // score 0, 7 score 1 * 0.1 * 0.1 = 0.01, and 10 score 1.
        NFloat five = count < first ? 0 : 1;
        NFloat ten = count < second ? 0 : 1;
        // The division between the two limits is an integer division.
        var between = count <= first ? NFloat.Zero
            : first == second ? NFloat.One
            : MathNFloat.Min(NFloat.One, (count - first) / (second - first));
        return s.GeneralParam * (s.FiveOrMoreParam1 + s.FiveOrMoreParam2 * five) * (s.TenOrMoreParam1 + s.TenOrMoreParam2 * ten)
            * (s.InBetweenParam1 + s.InBetweenParam2 * between);
    }
}

public partial class SpawnUnitSpectreBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat FiveOrMoreParam1 = 0, FiveOrMoreParam2 = 1;
    public NFloat TenOrMoreParam1 = 0.1f, TenOrMoreParam2 = 0.9f;
    public NFloat InBetweenParam1 = 0.1f, InBetweenParam2 = 0.9f;
    public int FirstNumberOfCreepsFactor = 5;
    public int SecondNumberOfCreepsFactor = 10;
}

public partial class BrainMechanicsSettings
{
    [Streamed(Order = 34)] public SpawnUnitSpectreBrainSettings? SpawnUnitSpectre;
}
