using System.Linq;

namespace Gloamcraft.BattleView;

/// <summary>The cached names of a series of sprites that show numbers.</summary>
public sealed class NumberedSprites(string prefix, int highest)
{
    private const int HighestMana = 13;

    /// <summary>Higher than the highest card level, because summoned units may have a higher level than their summoner.</summary>
    private const int HighestLevel = 21;

    private const int LargestGroup = 40;

    public static readonly NumberedSprites Mana = new("ui_manaIcon_big_num", HighestMana);
    public static readonly NumberedSprites CheaperMana = new("ui_manaIcon_green_small_num", HighestMana);
    public static readonly NumberedSprites DearerMana = new("ui_manaIcon_red_small_num", HighestMana);
    public static readonly NumberedSprites BlueLevel = new("ui_battle_unitLevel_blue_num", HighestLevel);
    public static readonly NumberedSprites RedLevel = new("ui_battle_unitLevel_red_num", HighestLevel);
    public static readonly NumberedSprites BlueGroup = new("ui_battle_troop_blue_num", LargestGroup);
    public static readonly NumberedSprites RedGroup = new("ui_battle_troop_red_num", LargestGroup);

    private readonly string[] names = [.. Enumerable.Range(0, highest + 1).Select(number => prefix + number.ToStringLookup())];

    /// <summary>A number outside the range returns the nearest sprite.</summary>
    public string this[int number] => names[Math.Clamp(number, 0, highest)];
}
