using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Models;

/// <summary>The cards that the game has records for, by ascending type.</summary>
public class CardData : GenericSingleton<CardData>
{
    private CardData() => ReadRecords();

    public List<SpellType> AllSpellsIncludingDisabled { get; private set; }

    /// <summary>Those that a player can own.</summary>
    public List<SpellType> AllSpells { get; private set; }

    /// <summary>A login may bring newer records.</summary>
    internal void ReadRecords()
    {
        AllSpellsIncludingDisabled =
            [.. Enum.GetValues<SpellType>().Distinct().Where(type => SpellTypeUtil.SpellSettings(type) != null)];
        AllSpells = AllSpellsIncludingDisabled.FindAll(type => SpellTypeUtil.SpellSettings(type)!.AvailableToUser);
    }
}
