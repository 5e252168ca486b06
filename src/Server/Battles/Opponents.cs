using System.Linq;
using System.Text.Json.Serialization;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Creates a bot for a player. Its deck is similar to the player's, and its cards fit the player's rating.</summary>
internal static class Opponents
{
    /// <summary>
    /// The lowest strength for bots with an archetype. These decks are built around rare cards, which cannot be weaker than their
    /// first level.
    /// </summary>
    private const int LeastStrengthForArchetypes = 3;

    /// <summary>
    /// One in this many hard bots has a deck like the player's, and the others use an archetype. Against an archetype, good play
    /// matters more.
    /// </summary>
    private const int OrdinaryDeckEvery = 3;

    /// <summary>
    /// These must differ from the names of <see cref="ComputerPlayers"/>, whose level and rating players can look up.
    /// </summary>
    private static readonly string[] Names =
    [
        "Barnaby", "Morwen", "Tobin", "Sunniva", "Crispin", "Hester", "Lucan", "Primrose", "Godric", "Maud", "Emrys", "Saffron",
        "Osric", "Tamsin", "Leofric", "Agnes", "Cuthbert", "Nerys", "Idris", "Willa", "Magnus", "Orla", "Percival", "Sybil",
        "Torvald", "Freya", "Ambrose", "Gwen", "Rufus", "Matilda", "Eamon", "Runa",
    ];

    /// <summary>Spells that stop or push back all enemies in a lane.</summary>
    private static readonly SpellType[] LaneStoppers = [SpellType.Freeze, SpellType.Spell_Tornado];

    public static BattleParticipantInfo For(Player player, UserWizardInfo playersWizard)
    {
        var info = player.Info;
        var random = player.Transaction.Random;
        var strength = new BotStrength(player);
        var wizard = Counterpart(player, playersWizard.cards.ConvertAll(card => new SpellDefinition(card)), strength);
        var bot = (strength.Difficulty == BotDifficulty.HardDifficulty && random.Next(OrdinaryDeckEvery) > 0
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

    /// <summary>Returns wizards that differ from the player's wizard and from the one on the player's avatar.</summary>
    private static List<WizardType> Rivals(Player player, WizardType own)
    {
        var all = player.State.wizards.ConvertAll(wizard => wizard.wizardType);
        var others = all.FindAll(wizard => wizard != own && WizardFaces.AvatarOf(wizard) != player.Info.avatarId);
        return others.Count > 0 ? others : all;
    }

    /// <summary>Uses the names in turn, so that a name does not return soon.</summary>
    private static string NameFor(Player player) =>
        ComputerNames.Marked(Names[(player.Id + player.Record<BotCounter>().Count++) % Names.Length]);

    /// <summary>
    /// Replaces each card of the deck by one of the arena with the same rarity and number of copies. Units are replaced by units.
    /// All but the easiest bots also get a spell against a crowded lane.
    /// </summary>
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
        if (strength.Difficulty != BotDifficulty.EasyDifficulty)
            IncludeLaneStopper(wizard, pool);
        return wizard;
    }

    /// <summary>
    /// Replaces one card, preferably a spell, if the deck cannot stop a lane. Without such a spell, bots lose too often against
    /// players who send all units into one lane and never defend.
    /// </summary>
    private static void IncludeLaneStopper(UserWizardInfo wizard, List<SpellSettings> pool)
    {
        var stopper = pool.Find(card => LaneStoppers.Contains(card.SpellType));
        if (wizard.cards.Count == 0 || stopper == null
            || wizard.cards.Exists(card => LaneStoppers.Contains((SpellType)card.spellType)))
        {
            return;
        }
        var index = Math.Max(0, wizard.cards.FindIndex(card => new SpellDefinition(card).SpellSettings!.IsSpell));
        var replaced = new SpellDefinition(wizard.cards[index]);
        wizard.cards[index] = new UserCardInfo
        {
            spellType = (int)stopper.SpellType,
            level = RarityUtil.ConvertLevel(replaced.Level, replaced.Rarity, stopper.Rarity),
        };
    }

    /// <summary>
    /// Returns one of the decks that are built around a certain card, with cards as strong as the bot's others.
    /// </summary>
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

    [StoredAs("Opponents.BotsMet")]
    private sealed class BotCounter
    {
        [JsonPropertyName("Count")] public int Count;
    }
}
