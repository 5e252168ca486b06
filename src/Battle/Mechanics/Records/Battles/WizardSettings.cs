/*
 * Describes one wizard and derives its text keys from its type. Key feeds NameKey, which Name
 * looks up in the battle texts, so renaming a wizard type also changes the text key it needs. The
 * ratings are separate fields that GetWizardStatValue selects by WizardStatType.
 */
namespace Gloamcraft.Battle;

public enum WizardStatType
{
    None = 0,
    Damage = 1,
    Control = 2,
    Inspire = 3,
    Utility = 4,
}

/// <summary>The settings of one wizard: cards, ratings and how it is unlocked.</summary>
[ShouldBeSerializedForBattleValidator]
public partial class WizardSettings
{
    public WizardType Type;

    /// <summary>The share of an attack cycle that passes before the wizard's hit lands.</summary>
    public float Upswing = 0.5f;

    public List<SpellType> UniqueSpells = new();
    public bool ForceAvailable;
    public float Damage;
    public float Control;
    public float Inspire;
    public float Utility;
    public bool ForExpansion;
    /// <summary>
    /// Compared for equality by the search in WizardMechanicsSettings, so of two wizards with the
    /// same level only the first listed is found.
    /// </summary>
    public int UnlockedOnLevel;
    public List<SpellReward> SpellRewards = new();

    /// <summary>
    /// Invariant lower case keeps the key the same under every system language. A type named
    /// IceQueen gives "icequeen".
    /// </summary>
    public string Key => WizardTypeLookup.ToStringLookup(Type).ToLowerInvariant();
    public string NameKey => "wizard_mechanics_settings_" + Key + "_wizard_name";
    public string Name => BattleTexts.Get(NameKey);

    /// <summary>
    /// None has no rating and throws, like any undefined value.
    /// </summary>
    public float GetWizardStatValue(WizardStatType statType) => statType switch
    {
        WizardStatType.Damage => Damage,
        WizardStatType.Control => Control,
        WizardStatType.Inspire => Inspire,
        WizardStatType.Utility => Utility,
        _ => throw new ArgumentOutOfRangeException(nameof(statType)),
    };
}

public static class WizardTypeLookup
{
    public static string ToStringLookup(WizardType type) => EnumUtil.NameOf(type);
}

public static class WizardStatTypeLookup
{
    public static string ToStringLookup(WizardStatType type) => EnumUtil.NameOf(type);
}
