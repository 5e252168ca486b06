using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>Checks everything that a card needs besides its record, so that missing parts are reported.</summary>
public static partial class CardRules
{
    /// <summary>
    /// Cards that bots never have: two need tactics that bots do not know, and the last one is part of every deck.
    /// </summary>
    private static readonly SpellType[] KeptFromOpponents =
        [SpellType.Resurrection, SpellType.SpawnUnit_ShapeShifter, SpellType.Deck_DrawNextCard];

    /// <summary>Cards that have a type number but no implementation.</summary>
    private static readonly SpellType[] NeverMade =
    [
        SpellType.Undefined, SpellType.SpawnUnit_MonkeyPirate, SpellType.SpawnUnit_Phoenix, SpellType.SpawnUnit_Angel,
        SpellType.SpawnUnit_StormElemental, SpellType.SpawnUnit_Dragon, SpellType.Divine_06_SpawnHealer,
        SpellType.Divine_18_WingsOfJustice,
    ];

    public static void Check(object value, Action<object, string> report)
    {
        if (value is SpellSettings card)
            Check(card, what => report(card, what));
        else if (value is SpellProgressMechanicsSettings cards)
            CheckAll(what => report(cards, what));
    }

    private static void Check(SpellSettings record, Action<string> report)
    {
        var type = ViewRules.TypeOf(record);
        if (type == SpellType.Undefined)
        {
            report("No card has the name of this file: its number, a SpellType, is missing.");
            return;
        }
        record.SpellType = type;
        // Another rule reports the missing unit. Without the unit, the values of the card cannot be read.
        if (record is SpawnUnitSpellSettings && record.UnitToSpawn.Settings() == null)
            return;
        CheckRecord(record, report);
        CheckWords(SpellTypeUtil.SpellSettings(type)!, report);
        if (!record.AvailableToUser)
            return;
        if (!NResources.IsValid(CardResources.SpellFolder + record.SpriteName))
            report($"A player can own the card, but there is no picture '{CardResources.SpellFolder}{record.SpriteName}'.");
        if (!BotCards.Knows(type))
            report($"A player can own the card, but bots never play it: no method is marked with [Weighs(SpellType.{type})].");
        if (!KeptFromOpponents.Contains(type) && ClientSettingsProvider.PracticeSettings is { } practice
            && !practice.practiceOpponents.Exists(opponent => opponent.BotDeck.Exists(card => card.Spell == type)))
        {
            report("A player can own the card, but no opponent of PracticeSettings has it in the deck.");
        }
    }

    private static void CheckWords(SpellSettings card, Action<string> report)
    {
        var type = card.SpellType;
        CheckText(type.TitleKey(), NLocalization.Get(type.TitleKey()), report);
        CheckText(type.DescriptionKey(), card.Description, report);
        CheckText("its call for a target", SettingsTargetsUtil.GetNoTargetFoundMessage(card.Targets), report);
        if (card is SpawnUnitSpellSettings || card.CreateSpell() is not { } spell)
            return;
        CheckText(type.BuffKey(), card.BuffDescription(spell), report);
        if (spell.CustomFailMessage is { } refusal)
            CheckText("its refusal", refusal, report);
    }

    private static void CheckAll(Action<string> report)
    {
        foreach (var type in Enum.GetValues<SpellType>().Except(NeverMade).Where(type => ViewRules.RecordOf(type) == null))
            report($"The card {type} has no record.");
        foreach (var copies in Content.Files.Where(file => file.IsBelow(CardResources.SpellFolder))
            .GroupBy(file => Convert.ToBase64String(file.ReadBytes()), file => file.Name).Where(copies => copies.Count() > 1))
        {
            report($"These cards have the same picture: {string.Join(", ", copies)}.");
        }
        CheckSharedWords(report);
    }

    /// <summary>Checks the texts that all cards share.</summary>
    private static void CheckSharedWords(Action<string> report)
    {
        foreach (var refusal in typeof(FailMessage).GetProperties())
            CheckText("the refusal " + refusal.Name, (string)refusal.GetValue(null)!, report);
        foreach (var key in Enum.GetValues<LevelUpDiffKey>().Where(key => key != LevelUpDiffKey.Undefined))
            CheckText("the value " + key, NLocalization.Get(key.ToLocalizationKey()), report);
    }

    private static void CheckText(string name, string text, Action<string> report)
    {
        if (string.IsNullOrWhiteSpace(text))
            report($"There is no text for {name}.");
        else if (text.Contains('{') || text.Contains("*MISSING*"))
            report($"The text for {name} has a place without a value: '{text}'");
    }
}
