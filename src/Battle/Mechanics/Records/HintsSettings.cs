using System.Linq;

namespace Gloamcraft.Battle;

/// <summary>The hints that are shown while a player waits for an opponent.</summary>
public partial class HintsSettings : BaseMechanicsSettings
{
    public int NumOfHints = 12;

    /// <summary>Seconds between two hints.</summary>
    public float RefreshDuration = 8;

    /// <summary>The indices of all hints in a new random order.</summary>
    public static List<int> ShuffleAllHints()
    {
        var hints = Enumerable.Range(0, ClientSettingsProvider.HintsSettings?.NumOfHints ?? 0).ToList();
        hints.Shuffle();
        return hints;
    }
}
