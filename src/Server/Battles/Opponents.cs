using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// Makes the bot that fits a player: a deck of the same kind, with cards as good as the rating lets expect.
/// </summary>
internal static class Opponents
{
    /// <summary>The archetypes are built around rare cards, which cannot be made weaker than their first level.</summary>
    private const int LeastStrengthForArchetypes = 3;

    /// <summary>The others bring a deck like the player's.</summary>
    private const int ArchetypeEvery = 2;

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
        var strength = new BotStrength(player);
        var wizard = Counterpart(player, playersWizard.cards.ConvertAll(card => new SpellDefinition(card)), strength);
        var bot = (strength.Difficulty == BotDifficulty.HardDifficulty && random.Next(ArchetypeEvery) == 0
                ? Archetype(player, wizard)
                : null)
            ?? new BattleParticipantInfo { wizard = wizard, difficulty = strength.Difficulty };
        bot.isBot = true;
        bot.gameMechanicsVersion = player.Transaction.Server.MechanicsVersion;
        bot.wizard!.wizardType = random.OneOf(Rivals(player, playersWizard.wizardType));
        bot.userInfo = new UserInfo
        {
            name = NameFor(player),
            avatarId = WizardFaces.AvatarOf(bot.wizard.wizardType),
            level = strength.Level,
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
        ComputerNames.Marked(Names[(player.Id + player.Record<BotsMet>().Count++) % Names.Length]);

    /// <summary>For each card of the deck one of the arena with the same rarity and number; a unit for a unit.</summary>
    private static UserWizardInfo Counterpart(Player player, List<SpellDefinition> deck, BotStrength strength)
    {
        var pool = Cards.Obtainable(player.Transaction.Mechanics, player.Info.arenaLevel);
        var wizard = new UserWizardInfo();
        foreach (var copies in deck.GroupBy(card => card.SpellType))
        {
            var model = copies.First().SpellSettings!;
            var alike = pool.FindAll(card => card.Rarity == model.Rarity && card.IsSpell == model.IsSpell);
            var chosen = alike.Count > 0 ? player.Transaction.Random.OneOf(alike) : model;
            pool.Remove(chosen);
            wizard.cards.AddRange(Enumerable.Repeat(strength.Own(chosen), copies.Count()));
        }
        return wizard;
    }

    /// <summary>One of the decks that are built around a card, as strong as the bot's other cards.</summary>
    private static BattleParticipantInfo? Archetype(Player player, UserWizardInfo wizard)
    {
        var strength = wizard.cards.Select(card => new SpellDefinition(card))
            .Select(card => card.Level + RarityUtil.NormalizedStrengthLevel(card.Rarity)).DefaultIfEmpty().Average();
        var archetypes = player.Transaction.Mechanics.GetSettings<PracticeSettings>(nameof(PracticeSettings))?.practiceOpponents
            .FindAll(opponent => opponent is { Enabled: true, DeckType: not MetaDeckType.UndefinedDeckType });
        return strength >= LeastStrengthForArchetypes && archetypes is { Count: > 0 }
            ? player.Transaction.Random.OneOf(archetypes).Build((int)Math.Round(strength) + 1, 0)
            : null;
    }

    private sealed class BotsMet
    {
        public int Count;
    }
}
