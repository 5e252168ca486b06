namespace Gloamcraft.Client;

/// <summary>A badge that counts the cards that can be upgraded, or otherwise the new cards.</summary>
public abstract class EditDeckNotificationBase : GameNotificationWrapper
{
    /// <summary>New cards have priority, except for a player who has not learned yet how to upgrade.</summary>
    internal static NotificationData CardsBadge(int unseen, int upgradable, bool knowsUpgrades) =>
        upgradable > 0 && (unseen == 0 || !knowsUpgrades)
            ? NotificationData.GetGreen(upgradable)
            : NotificationData.GetRed(unseen);

    public override NotificationData Data() => CardsBadge(
        CardModel.Instance.NumberOfUnseenCardTotal, CardModel.Instance.NumberOfUpgradableCardsTotal,
        TutorialsModel.Instance.IsTutorialFinished(TutorialType.UpgradeCardTutorial));

    protected override void Subscribe()
    {
        CardModel.Instance.Subscribe(CardModel.CardUnlocked, Signal);
        CardModel.Instance.Subscribe(CardModel.CardUpgraded, Signal);
        CardModel.Instance.Subscribe(CardModel.CardMarkedAsViewed, Signal);
        WizardModel.Instance.Subscribe(WizardModel.WizardUnlocked, Signal);
        WalletModel.Instance.Subscribe(WalletModel.ModelUpdated, Signal);
    }
}

/// <summary>The badge on the deck button.</summary>
public sealed class EditDeckNotificationMainScreen : EditDeckNotificationBase;
