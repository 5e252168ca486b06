using Gloamcraft.Client;

namespace Gloamcraft.Game.Tests;

/// <summary>Steps in the shop.</summary>
internal static class ShopPlay
{
    public const string VipTab = "Aisles/ItemRenderer001";

    public static (int Gold, int Gems) Wallet =>
        (WalletModel.Instance.SoftCurrency.AmountWithReservations, WalletModel.Instance.HardCurrency.AmountWithReservations);

    /// <summary>Starts on a Monday morning.</summary>
    public static PlayOptions Options => new() { Pictures = false, Date = new DateTime(2030, 1, 7, 9, 0, 0, DateTimeKind.Utc) };

    extension(Play play)
    {
        public Play EnterShop() => play.Tap("Shop").Until(() => MainMenuController.IsOnShopScreen, "the shop").Step(0.5);

        public Play SetWallet(int gold, int gems)
        {
            var id = UserModel.Instance.UserId;
            play.Server.World.Transact(transaction =>
            {
                var wallet = transaction.Find(id)!.Wallet;
                wallet.softCurrency = gold;
                wallet.hardCurrency = gems;
            });
            return play.Until(() => Wallet == (gold, gems), "the new wallet");
        }

        /// <summary>Waits until no popup is open and the header shows the wallet.</summary>
        public Play Settles()
        {
            var header = ApplicationHeaderController.Instance!;
            play.Until(
                () => !PopupManager.Instance.IsAnyPopupOpened && !header.IgnoreWalletModel && play.CanPress("Shop"),
                "the menu");
            play.Step(4);
            Assert.Equal(Wallet, (header.GoldGroup.Amount, header.GemsGroup.Amount));
            Assert.True(header.UsernameHolder.GlobalVisible);
            return play;
        }

        public Play Settles(int gold, int gems)
        {
            play.Settles();
            Assert.Equal((gold, gems), Wallet);
            return play;
        }
    }
}
