using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server.Tests;

public sealed class DeckTests : IDisposable
{
    private const int Card = (int)SpellType.Spell_Arrows;

    private readonly TestWorld world = new();

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Tests the same rules as in the game's deck editor. A deck that was valid when it was made can be saved again.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 20, 1, false)]
    [InlineData(0, 1, 20, 1, true)]
    [InlineData(1, 0, 20, 1, true)]
    [InlineData(0, 0, 20, 2, true)]
    [InlineData(0, 1, 5, 1, false)]
    public void Second_copy_of_a_card_in_the_deck_needs_a_second_owned_copy(
        int level, int spare, int owned, int inDeckBefore, bool isSaved)
    {
        var ann = world.Join("ann");
        ann.Change(player =>
        {
            var state = player.State;
            state.cards.Clear();
            state.cards.AddRange(Cards.Obtainable(player.Transaction.Mechanics).Select(card => (int)card.SpellType)
                .Where(type => type != Card).Take(owned - 1).Select(type => new UserCardInfo { spellType = type }));
            state.cards.Add(new UserCardInfo { spellType = Card, level = level, count = spare });
            state.wizards[0].cards.Clear();
            state.wizards[0].cards.AddRange(Enumerable.Repeat(state.cards[^1], inDeckBefore));
        });
        var request = new SaveDeckRequest { wizard = ann.State.wizards[0].wizardType };
        // A deck has at least seven cards, if the player owns them.
        var others = ann.State.cards.Take(5).Select(card => card.spellType).Where(type => type != Card);
        request.spells.AddRange([Card, Card, .. others]);
        Assert.Equal(isSaved, ann.Client.Ask<SimpleResponse>(Handlers.SaveDeck.Code, request)?.status == SimpleStatus.Success);
    }
}
