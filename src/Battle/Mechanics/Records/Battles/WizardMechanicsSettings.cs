/*
 * Maps each wizard type to its settings and answers questions about the whole set. GetWizard is
 * the central lookup, and the enumeration and the unlock search both go through it in the order of
 * AllWizards. A new wizard therefore needs a field, a case in GetWizard and an entry in one of the
 * lists.
 */
namespace Gloamcraft.Battle;

/// <summary>All wizards of the game.</summary>
public partial class WizardMechanicsSettings : SerializableSettings
{
    /// <summary>In the order of the menu. The first is the starting wizard.</summary>
    public List<WizardType> AllWizards = new();

    public List<WizardType> ExpansionWizards = new();
    public WizardSettings? Paladin;
    public WizardSettings? Pyromancer;
    public WizardSettings? Paragon;
    public WizardSettings? Necromancer;
    public WizardSettings? Illusionst;
    public WizardSettings? Dracula;
    public WizardSettings? Nature;
    public WizardSettings? IceQueen;
    public WizardSettings? SentinelWizardSettings;
    /// <summary>
    /// Built on first use from the two lists and then kept, so later changes to them do not show up
    /// in it.
    /// </summary>
    [NotStreamed] private List<WizardType>? allWizardsIncludingComingSoon;

    public WizardSettings? GetWizard(WizardType type) => type switch
    {
        WizardType.Necromancer => Necromancer,
        WizardType.Dracula => Dracula,
        WizardType.Pyromancer => Pyromancer,
        WizardType.Paladin => Paladin,
        WizardType.Paragon => Paragon,
        WizardType.Illusionist => Illusionst,
        WizardType.Sentinel => SentinelWizardSettings,
        WizardType.Nature => Nature,
        WizardType.IceQueen => IceQueen,
        _ => null,
    };

    /// <summary>
    /// Throws if AllWizards is empty.
    /// </summary>
    public WizardType InitialWizard => AllWizards[0];

    /// <summary>
    /// Evaluated lazily, and skips listed types whose settings are missing, so it can yield fewer
    /// items than AllWizards holds.
    /// </summary>
    public IEnumerable<WizardSettings> AllSettings
    {
        get
        {
            foreach (var type in AllWizards)
            {
                if (GetWizard(type) is { } wizard)
                    yield return wizard;
            }
        }
    }

    /// <summary>
    /// Needs an exact level match, and the first in menu order wins. Without a match, Find returns
    /// the enum's zero value, not null.
    /// </summary>
    public WizardType UnlockedOnLevel(int level) =>
        AllWizards.Find(type => GetWizard(type) is { } wizard && wizard.UnlockedOnLevel == level);

    public List<WizardType> AllWizardsIncludingComingSoon
    {
        get
        {
            // An empty cached list counts as not built, so a read before the lists are filled does
            // not fix an empty result.
            if (allWizardsIncludingComingSoon is { Count: > 0 })
                return allWizardsIncludingComingSoon;
            return allWizardsIncludingComingSoon = [.. AllWizards, .. ExpansionWizards];
        }
    }
}
