using System.Linq;

namespace Gloamcraft.Playthrough;

// Handles offers of the menu that no tutorial points to: chests that say "Open!", and cards that can be upgraded.
public sealed partial class SimulatedBeginner
{
    private readonly HashSet<string> cardsLookedAt = [];
    private bool knowsDeck;

    /// <summary>Whether the player accepts these offers. Otherwise he starts the next battle at once.</summary>
    public bool IsEager { get; set; }

    /// <summary>Whether the player joins the first guild that the game shows.</summary>
    public bool SeeksCompany { get; set; }

    private void ForgetDeck()
    {
        knowsDeck = false;
        cardsLookedAt.Clear();
    }

    private PlannedAction? Treat()
    {
        if (!IsEager)
            return null;
        if (Find(FightButton) != null)
            return OpenChest() ?? (knowsDeck || !play.Sees("MainScreen/Deck/Amount") ? null : Click("MainScreen/Deck"));
        if (Find("Content/Action") != null)
            return CanPayUpgrade() ? Click("Content/Action") : null;
        return Find("Page/Practice") == null ? null : Click("CardInfo/Button") ?? PickCard();
    }

    private PlannedAction? JoinGuild() => !SeeksCompany || GuildsModel.Instance.IsInGuild ? null
        : Click("GuildInfoPopup/Join") ?? Click("Guilds/ItemRenderer001/Guild");

    private PlannedAction? OpenChest() => Target.Parse("Open!").Place() is not { } chest ? null : new("chest", () =>
    {
        play.Tap(chest);
        ForgetDeck();
    });

    private bool CanPayUpgrade() => play.Sees("Action/* up")
        && (!int.TryParse(play.Read("Action/Cost"), out var cost) || cost <= int.Parse(play.Read("Wallet/Gold")));

    private PlannedAction? PickCard()
    {
        var card = Target.Parse("Container/Progress/* up").Matches().Select(CardAround)
            .FirstOrDefault(card => !cardsLookedAt.Contains(card.Name) && VisibleGui.CanBePressed(card));
        knowsDeck = card == null;
        return card == null ? null : new("card to upgrade", () =>
        {
            cardsLookedAt.Add(card.Name);
            play.Tap(VisibleGui.MiddleOf(card));
        });

        static NComponent CardAround(NComponent part) => part.Clickable ? part : CardAround(part.Parent!);
    }
}
