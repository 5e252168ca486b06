using System.Linq;
using Gloamcraft.Client;

namespace Gloamcraft.Game.Tests;

internal static class ChestPlay
{
    public static Play TapSlot(this Play play, int slot) => play.Tap($"ChestSlots/ItemRenderer{slot:D3}/Button");

    /// <summary>Checks that no popup is open, nothing is locked, and the screen shows the server's state.</summary>
    public static Play HasSettled(this Play play)
    {
        play.Until(() => !PopupManager.Instance.IsAnyPopupOpened, "all popups to close").Step(3);
        var header = ApplicationHeaderController.Instance!;
        Assert.True(MainScreenActionMutex.Instance!.CanAcquireMutex);
        Assert.False(header.IgnoreWalletModel);
        Assert.True(header.UsernameHolder.GlobalVisible);
        Assert.True(play.CanPress("Battle"));
        Assert.Empty(SceneBehaviourProxy.FindObjectsOfType<Screenshot>());

        var (gold, gems, cards) = play.ChangeOnServer(player => (
            player.Wallet.softCurrency, player.Wallet.hardCurrency,
            player.State.cards.ToDictionary(card => card.spellType, card => card.count)));
        Assert.Equal((gold, gems), (header.GoldGroup.Amount, header.GemsGroup.Amount));
        Assert.Equal((0, 0), (header.GoldGroup.IncomingAmount, header.GemsGroup.IncomingAmount));
        Assert.Equal(cards, CardModel.Instance.UnlockedCards.ToDictionary(card => (int)card.SpellType, card => card.Count));
        return play;
    }
}
