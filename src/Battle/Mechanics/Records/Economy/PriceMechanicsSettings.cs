/*
 * Prices a wait by its length in minutes, with a minimum charge.
 */
namespace Gloamcraft.Battle;

/// <summary>The price of skipping a wait.</summary>
public partial class PriceMechanicsSettings : SerializableSettings
{
    public float gemsPerMinute;
    public int minCost = 1;

    public float GemsPerMinute => gemsPerMinute;
    public int MinCost => minCost;

    /// <summary>
    /// The minimum applies before rounding: at 0.1 gems per minute and a minimum of 1, 5 minutes
    /// cost 1 and 60 minutes cost 6.
    /// </summary>
    public int GetPriceForTime(int minutes) => Scalar.RoundToInt(MathF.Max(gemsPerMinute * minutes, minCost));
}
