/*
 * Derives text keys from the lower-case names of card types and caches them, with one dictionary
 * per kind of key. Each key is built from ToStringLookup through LowerName, so renaming an enum
 * member changes its keys, and the translations must follow.
 */
using System.Collections.Concurrent;

namespace Gloamcraft.Battle;

/// <summary>Cached names and text keys of card types.</summary>
public static class SpellTypeLookup
{
    /// <summary>
    /// GetOrAdd may run its factory twice when threads race, which does no harm because both
    /// results are equal and only one is stored.
    /// </summary>
    private static readonly ConcurrentDictionary<SpellType, string> TitleKeys = new();
    private static readonly ConcurrentDictionary<SpellType, string> DescriptionKeys = new();
    private static readonly ConcurrentDictionary<SpellType, string> TutdescriptionKeys = new();
    private static readonly ConcurrentDictionary<SpellType, string> BuffKeys = new();

    public static string ToStringLookup(this SpellType type) => EnumUtil.NameOf(type);

    /// <summary>
    /// The name "Spell_Rage" gives "spell_mechanics_settings_spell_rage_title".
    /// </summary>
    public static string TitleKey(this SpellType type) =>
        TitleKeys.GetOrAdd(type, static t => $"spell_mechanics_settings_{LowerName(t)}_title");

    public static string DescriptionKey(this SpellType type) =>
        DescriptionKeys.GetOrAdd(type, static t => $"spell_mechanics_settings_{LowerName(t)}_description");

    public static string BuffKey(this SpellType type) =>
        BuffKeys.GetOrAdd(type, static t => $"spell_mechanics_settings_{LowerName(t)}_buff");

    /// <summary>
    /// These keys have their own prefix and end in "_desc", not "_description".
    /// </summary>
    public static string TutorialDescriptionKey(this SpellType type) =>
        TutdescriptionKeys.GetOrAdd(type, static t => $"tutorial_spell_popup_{LowerName(t)}_desc");

    /// <summary>
    /// The invariant culture keeps keys equal on all devices; Turkish rules, for instance, would
    /// turn "I" into a dotless letter and miss the text.
    /// </summary>
    private static string LowerName(SpellType type) => type.ToStringLookup().ToLowerInvariant();
}
