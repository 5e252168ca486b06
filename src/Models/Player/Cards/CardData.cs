using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Models;

/// <summary>The cards for which the game has records, sorted by type.</summary>
public class CardData : GenericSingleton<CardData>
{
    private CardData() => ReadRecords();

    public List<SpellType> AllSpellsIncludingDisabled { get; private set; }

    /// <summary>The cards that a player can own.</summary>
    public List<SpellType> AllSpells { get; private set; }

    /// <summary>Called at each login, which may have loaded newer records.</summary>
    internal void ReadRecords()
    {
        AllSpellsIncludingDisabled =
            [.. Enum.GetValues<SpellType>().Distinct().Where(type => SpellTypeUtil.SpellSettings(type) != null)];
        AllSpells = AllSpellsIncludingDisabled.FindAll(type => SpellTypeUtil.SpellSettings(type)!.AvailableToUser);
    }
}
