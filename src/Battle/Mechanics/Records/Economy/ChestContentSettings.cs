/*
 * Holds the slot counts, multipliers, probabilities and opening time of a chest type. The base
 * class is abstract and carries the data; the subclasses add no members, so chest types differ
 * only by class and by the values in their records. ChestSettings asks the provider for guild
 * chests by adding 10 to the guild level, so level 1 maps to chest type value 11 and level 10 to
 * 20. Changing those enum values would break that mapping.
 */
namespace Gloamcraft.Battle;

/// <summary>
/// The contents of one type of chest, and how long it takes to open. The server does not use <see cref="MaxRareSlots"/>,
/// <see cref="MaxEpicSlots"/> and <see cref="DropProbabilityModifier"/>.
/// </summary>
public abstract partial class ChestContentSettings : SerializableSettings
{
    /// <summary>Set by the provider after loading.</summary>
    public ChestType ChestType;

    /// <summary>
    /// Four slots unless the record gives another number.
    /// </summary>
    public int MaxNumberOfSlots = 4;
    public int NumberOfCardsLevelMultiplier;
    public int GoldLevelMultiplier;
    public int GemsLevelMultiplier;
    /// <summary>
    /// The minimums and multipliers have no initial value, so they stay 0 when a record leaves them
    /// out.
    /// </summary>
    public int MinRareSlots;
    public int MaxRareSlots;
    public int MinEpicSlots;
    public int MaxEpicSlots;
    /// <summary>
    /// Probabilities are fractions of 1: 0.01 is one percent, a tenth of the rare default below.
    /// </summary>
    public float BaselineEpicProbability = 0.01f;
    public float BaselineRareProbability = 0.1f;
    public float DropProbabilityModifier;
    /// <summary>
    /// In minutes, while the margin below is in seconds. Convert before combining them: 2 minutes
    /// are 120 seconds.
    /// </summary>
    public int OpeningDurationMinutes;
    public int OpeningMarginInSeconds;
}

public partial class WoodenChestSettings : ChestContentSettings;
public partial class SilverChestSettings : ChestContentSettings;
public partial class GoldChestSettings : ChestContentSettings;
public partial class PlatinumChestSettings : ChestContentSettings;
public partial class QuartzChestSettings : ChestContentSettings;
public partial class DiamondChestSettings : ChestContentSettings;
public partial class ObsidianChestSettings : ChestContentSettings;
public partial class SmallQuestChestSettings : ChestContentSettings;
public partial class MediumQuestChestSettings : ChestContentSettings;
public partial class BigQuestChestSettings : ChestContentSettings;
public partial class GuildChestLvl1Settings : ChestContentSettings;
public partial class GuildChestLvl2Settings : ChestContentSettings;
public partial class GuildChestLvl3Settings : ChestContentSettings;
public partial class GuildChestLvl4Settings : ChestContentSettings;
public partial class GuildChestLvl5Settings : ChestContentSettings;
public partial class GuildChestLvl6Settings : ChestContentSettings;
public partial class GuildChestLvl7Settings : ChestContentSettings;
public partial class GuildChestLvl8Settings : ChestContentSettings;
public partial class GuildChestLvl9Settings : ChestContentSettings;
public partial class GuildChestLvl10Settings : ChestContentSettings;
public partial class VictoryChestSettings : ChestContentSettings;
