/*
 * Lays deliberately incomplete or conflicting files over the game's content and checks which
 * faults the content check reports. Each test first writes its files into the temporary folder of
 * the base class, then calls Faults, which opens both folders together and returns the sorted
 * messages.
 */
using System.Linq;

namespace Gloamcraft.Client.Tests;

public sealed class CardRulesTests : ContentRulesTest
{
    private const string Record = "GameMechanics/Spells/Divine_18_WingsOfJusticeSpellSettings";

    [Fact]
    public void Everything_that_a_card_with_only_a_record_lacks_is_reported()
    {
        // This has the name of a real card's record but the element of another settings type, so
        // that the wrong type is reported along with all that the card lacks.
        Write(Record, """
            <ProtectionSpellSettings Rarity="Common" AvailableFromLevel="1" targets="YourOwn">
              <durationSettings hasDuration="true" totalDuration="3"/>
            </ProtectionSpellSettings>
            """);
        // The whole list is compared, so an additional fault fails the test too. Faults sorts by
        // ordinal order before the path is stripped, and a new message must be inserted here
        // accordingly: \"bots\" comes before \"no\", and \"no\" before \"there\".
        Assert.Equal(
        [
            "A player can own the card, but bots never play it: no method is marked with "
            + "[Weighs(SpellType.Divine_18_WingsOfJustice)].",
            "A player can own the card, but no opponent of PracticeSettings has it in the deck.",
            "A player can own the card, but there is no picture 'UITextures/SpellCards/Divine_18_WingsOfJustice'.",
            "The record must be a WingsOfJusticeSpellSettings, not a ProtectionSpellSettings.",
            "The template 'ArtPrefabs/Spells/Divine_18_WingsOfJusticeSpell' is missing.",
            "There is no text for spell_mechanics_settings_divine_18_wingsofjustice_buff.",
            "There is no text for spell_mechanics_settings_divine_18_wingsofjustice_description.",
            "There is no text for spell_mechanics_settings_divine_18_wingsofjustice_title.",
        ],
        Faults().Select(fault => fault.Replace(Record + ".xml(1): ", "")));
    }

    [Fact]
    public void Duplicate_card_pictures_and_records_without_a_spell_type_are_reported()
    {
        // Both cards get identical bytes. The path has an extension, so Write keeps it, whereas
        // the record below gets .xml appended.
        foreach (var card in new[] { "Freeze", "Meteor" })
            Write($"UITextures/SpellCards/{card}.svg", """<svg xmlns="http://www.w3.org/2000/svg" width="320" height="400"/>""");
        Write("GameMechanics/Spells/NoSuchCardSpellSettings", """
            <MeteorStrikeSpellSettings Rarity="Common" AvailableFromLevel="1"><durationSettings/></MeteorStrikeSpellSettings>
            """);
        var faults = Faults();
        Assert.Contains(
            "GameMechanics/Spells/NoSuchCardSpellSettings.xml(1): No card has the name of this file: "
            + "its number, a SpellType, is missing.", faults);
        // Either order of the two names is accepted, and only the end is compared because the
        // message begins with a path.
        Assert.Contains(faults, fault => fault.EndsWith("These cards have the same picture: Freeze, Meteor.")
            || fault.EndsWith("These cards have the same picture: Meteor, Freeze."));
    }
}
