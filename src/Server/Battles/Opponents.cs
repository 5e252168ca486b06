using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// Makes the bot that fits a player. Its cards are as strong as the player's deck, whatever the player's level; how well it
/// plays follows from the arena, and eases after a run of defeats.
/// </summary>
internal static class Opponents
{
    /// <summary>The archetypes are built around rare cards, which cannot be made weaker than their first level.</summary>
    private const int LeastStrengthForArchetypes = 3;

    /// <summary>None of the <see cref="ComputerPlayers"/>, whose levels and trophies can be looked up.</summary>
    private static readonly string[] Names =
    [
        "Barnaby", "Morwen", "Tobin", "Sunniva", "Crispin", "Hester", "Lucan", "Primrose", "Godric", "Maud", "Emrys", "Saffron",
        "Osric", "Tamsin", "Leofric", "Agnes", "Cuthbert", "Nerys", "Idris", "Willa", "Magnus", "Orla", "Percival", "Sybil",
        "Torvald", "Freya", "Ambrose", "Gwen", "Rufus", "Matilda", "Eamon", "Runa",
    ];

    public static BattleParticipantInfo For(Player player, UserWizardInfo playersWizard)
    {
        var (info, random) = (player.Info, player.Transaction.Random);
        var mechanics = player.Transaction.Mechanics;
        var deck = playersWizard.cards.ConvertAll(card => new SpellDefinition(card));
        var difficulty = DifficultyFor(info, mechanics.MatchMakingSettings ?? new());
        var bot = (difficulty == BotDifficulty.HardDifficulty && random.Next(2) == 0 ? Archetype(player, deck) : null)
            ?? new BattleParticipantInfo { wizard = Counterpart(player, deck), difficulty = difficulty };
        bot.isBot = true;
        bot.gameMechanicsVersion = player.Transaction.Server.MechanicsVersion;
        bot.wizard!.wizardType = random.OneOf(Rivals(player, playersWizard.wizardType));
        bot.userInfo = new UserInfo
        {
            name = NameFor(player),
            avatarId = WizardFaces.AvatarOf(bot.wizard.wizardType),
            level = info.level,
            experience = info.experience,
            rating = info.rating,
            arenaLevel = info.arenaLevel,
        };
        return bot;
    }

    /// <summary>Wizards with neither the player's figure nor the face that he has chosen.</summary>
    private static List<WizardType> Rivals(Player player, WizardType own)
    {
        var all = player.State.wizards.ConvertAll(wizard => wizard.wizardType);
        var others = all.FindAll(wizard => wizard != own && WizardFaces.AvatarOf(wizard) != player.Info.avatarId);
        return others.Count > 0 ? others : all;
    }

    /// <summary>In turn, so that a name is long in coming back.</summary>
    private static string NameFor(Player player) =>
        ComputerPlayers.Marked(Names[(player.Id + player.Record<BotsMet>().Count++) % Names.Length]);

    private static BotDifficulty DifficultyFor(UserInfo player, Battle.MatchMakingSettings rules) =>
        rules.losingBotOn && player.consecutiveLosses >= rules.botsMaxLoseStreak
            ? BotDifficulty.EasyDifficulty
            : rules.botDifficultySettings.FindLast(row => row.arenaLevel <= player.arenaLevel)?.difficulty
                ?? BotDifficulty.EasyDifficulty;

    /// <summary>
    /// For each card of the deck one of the arena with the same rarity, level and number; a unit for a unit. Small upgrades
    /// stay the player's advantage.
    /// </summary>
    private static UserWizardInfo Counterpart(Player player, List<SpellDefinition> deck)
    {
        var pool = Cards.Obtainable(player.Transaction.Mechanics, player.Info.arenaLevel);
        var wizard = new UserWizardInfo();
        foreach (var copies in deck.GroupBy(card => card.SpellType))
        {
            var model = copies.First().SpellSettings!;
            var alike = pool.FindAll(card => card.Rarity == model.Rarity && card.IsSpell == model.IsSpell);
            var chosen = alike.Count > 0 ? player.Transaction.Random.OneOf(alike) : model;
            pool.Remove(chosen);
            wizard.cards.AddRange(
                copies.Select(card => new UserCardInfo { spellType = (int)chosen.SpellType, level = card.Level }));
        }
        return wizard;
    }

    private static BattleParticipantInfo? Archetype(Player player, List<SpellDefinition> deck)
    {
        var strength = deck.Sum(card => card.Level + RarityUtil.NormalizedStrengthLevel(card.Rarity)) / Math.Max(1, deck.Count);
        var archetypes = player.Transaction.Mechanics.GetSettings<PracticeSettings>(nameof(PracticeSettings))?.practiceOpponents
            .FindAll(opponent => opponent is { Enabled: true, DeckType: not MetaDeckType.UndefinedDeckType });
        return strength >= LeastStrengthForArchetypes && archetypes is { Count: > 0 }
            ? player.Transaction.Random.OneOf(archetypes).Build(strength + 1, 0)
            : null;
    }

    private sealed class BotsMet
    {
        public int Count;
    }
}
