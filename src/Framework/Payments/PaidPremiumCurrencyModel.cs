/*
 * Prepares the providers that sell gems and reacts to the end of each store purchase.
 * OnPopulateModel fills the list, starts the providers and subscribes to the store, whose
 * transaction events then arrive in OnTransactionStateChanged. A success hides promotions that
 * have ended, shows a toast and reports the purchase to the analytics; a failure is reported and
 * shown in a popup. Started and cancelled transactions are ignored here.
 */
using System.Globalization;
using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>Sells gems for money. It reports the result of each purchase to the player and to the analytics.</summary>
public class PaidPremiumCurrencyModel : BasePaymentModel<PaidPremiumCurrencyModel>
{
    public const string SuccessKey = "Payment_done_successfully", FailureKey = "validation_failed";

    private static readonly NLogger Logger = new(nameof(PaidPremiumCurrencyModel));

    private int purchaseFailedFrame = -1;

    public GoogleWalletPaymentProvider? NativePaymentProvider => PaymentProviders.Instance.Store;

    protected override void OnPopulateModel(PaymentsSettings settings, string? userId)
    {
        PopulateAvailableProvidersList(settings.PaidPremiumCurrency.Providers);
        // Without an id the list stays filled, but no provider is initialized and the store's
        // transactions aren't observed.
        if (userId == null)
        {
            Logger.FatalError("Cannot initialize paid token providers since userId is null");
            return;
        }
        InitializeProviders(userId);
        NativePaymentProvider?.Subscribe(DirectPaymentProvider.TransactionStateChangedEvent, OnTransactionStateChanged);
    }

    private void OnTransactionStateChanged(EventArgs args)
    {
        if (args is TransactionStatusChangedEventArgs { TransactionStatus: TransactionStatus.Success } success)
            OnPurchaseSuccessful(NativePaymentProvider!, success.ProductId ?? "");
        else if (args is TransactionStatusChangedEventArgs { TransactionStatus: TransactionStatus.Failed })
            OnPurchaseFailed();
    }

    private static void OnPurchaseSuccessful(DirectPaymentProvider store, string productId)
    {
        var bought = string.IsNullOrWhiteSpace(productId)
            ? null
            : store.TokenOffers.FindLast(offer => offer.ProductId == productId);
        // If no offer matches the product, bought is null and equals no offer, so only promotions
        // that end with any purchase are hidden.
        var ended = store.TokenOffers.FindAll(offer => offer is { IsPromotion: true, PromotionInfo: { } promotion }
            && (promotion.RemoveWhenSomethingIsBought || promotion.RemoveWhenThisOfferIsBought && offer == bought));
        ended.ForEach(offer => offer.Hidden = true);
        if (ended.Count > 0)
            store.DispatchUpdated();
        Toaster.ToastLocalized(SuccessKey);
        // An offer without a price value can't supply the amount here, so the first run of digits
        // in the product id is used: "gems_500_v2" gives "500", and an id without digits gives an
        // empty text.
        var amount = !string.IsNullOrWhiteSpace(bought?.PriceValue)
            ? bought.Amount.ToString(CultureInfo.InvariantCulture)
            : string.Concat(productId.SkipWhile(sign => !char.IsAsciiDigit(sign)).TakeWhile(char.IsAsciiDigit));
        AnalyticsUtilTracker.PaymentValidated(amount);
        if (bought != null)
            AppsFlyerWrapper.trackPurchase(bought.PriceValue ?? "", bought.PriceCurrency ?? "", amount);
    }

    private void OnPurchaseFailed()
    {
        AnalyticsUtilTracker.PaymentFailed();
        // Several failures in one frame are each counted by the analytics, but only the first
        // opens a popup.
        if (purchaseFailedFrame == Clock.Frame)
            return;
        purchaseFailedFrame = Clock.Frame;
        MainThreadInvoker.InvokeOnNextUpdate(
            () => AlertPopup.Show(AlertPopupInfo.OkPopup with { Message = NLocalization.Get(FailureKey) }));
    }
}
