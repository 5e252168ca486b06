/*
 * Copies level, arena and practice deck settings into new protocol messages through independent
 * extension methods that keep no state. List fields are filled by collection initializers, which
 * call the Add extension of RepeatedFields, so a whole query can stand where a single item would.
 * The entries keep the order of the source sequences.
 */
using System.Linq;
using Gloamcraft.Protocol;
using static Gloamcraft.Protocol.LevelSettings;

namespace Gloamcraft.Battle;

/// <summary>Converts player levels, arenas and practice decks into protocol messages.</summary>
public static class LadderProtoUtil
{
    /// <summary>
    /// The second argument of Range is a count, so starting at 1 it includes MaxLevel itself: a
    /// MaxLevel of 3 gives entries for levels 1, 2 and 3.
    /// </summary>
    public static Protocol.LevelSettings ToProto(this LevelSettings levels) => new()
    {
        experiencePerLevel =
        {
            from level in Enumerable.Range(1, levels.MaxLevel)
            select new ExperiencePerLevel { level = level, experienceBar = levels.ExperienceNeededForLevelUp(level) },
        },
        avatarUnlocks =
        {
            from unlock in levels.avatarUnlockOnLevel
            select new AvatarUnlock { atLevel = unlock.UnlockedOnLevel, avatarIds = { unlock.AvatarIds } },
        },
        maxEnabledLevel = levels.MaxEnabledLevel,
    };

    /// <summary>The teaser arena is not included.</summary>
    public static List<Protocol.ArenaSettings> ToProtoList(this ArenaSettings arenas) => arenas.ArenaInfos.ConvertAll(arena =>
        new Protocol.ArenaSettings
        {
            arenaLevel = arena.ArenaLevel,
            ascentTrophies = arena.AscentTrophies,
            descentTrophies = arena.DescentTrophies,
            winGold = arena.WinGold,
        });

    /// <summary>
    /// Cards are sent by the number of their SpellType, so renumbering that enum changes the
    /// message.
    /// </summary>
    public static MetaDeckSettings ToProto(this PracticeOpponent opponent) => new()
    {
        metaDeckType = opponent.DeckType,
        difficulty = opponent.Difficulty,
        spells =
        {
            from card in opponent.BotDeck
            select new MetaDeckSpell { spellType = (int)card.Spell, riggedDraw = card.RiggedDraw, boostLevel = card.LevelBoost },
        },
    };
}
