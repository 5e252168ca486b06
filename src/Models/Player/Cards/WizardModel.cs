using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>The player's wizards, one of which is active. Every event contains the type of the wizard.</summary>
public partial class WizardModel : BaseWizardModel<WizardModel>
{
    public static readonly EventType ActiveWizardChanged = EventManager.CreateEventType();
    public static readonly EventType WizardWillBeUnlocked = EventManager.CreateEventType();
    public static readonly EventType WizardUnlocked = EventManager.CreateEventType();

    /// <summary>Raised when the animation for an unlocked wizard has ended.</summary>
    public static readonly EventType WizardUnlockComplete = EventManager.CreateEventType();

    private readonly List<WizardInfo> wizards = [];

    /// <summary>In menu order, including locked wizards.</summary>
    public IReadOnlyList<WizardInfo> Wizards => wizards;
    public WizardType ActiveWizardType { get; private set; }
    public WizardInfo? ActiveWizard => GetWizard(ActiveWizardType);

    public override void Initialize(WizardLoginResponse response)
    {
        wizardDeckEnsured.Clear();
        wizards.Clear();
        foreach (var type in SettingsProvider.WizardSettings!.AllWizards)
        {
            var sent = response.wizards.Find(wizard => wizard.wizardType == type);
            if (sent != null || type.WizardSettings() is { ForceAvailable: true })
                wizards.Add(OwnWizard(type, sent?.cards ?? []));
        }
        ActiveWizardType = LastActive(response);
        // Older records do not know all the cards of the deck. It must not be saved without those cards.
        if (response.gameMechanicsVersion <= GameMechanicsLoader.LoadedVersion)
            EnsureDeck(ActiveWizardType);
    }

    public override void Subscribe() => CardModel.Instance.Subscribe(CardModel.CardUnlocked, OfferCardToDecks);

    public WizardInfo? GetWizard(WizardType type) => wizards.Find(wizard => wizard.WizardType == type);

    public bool IsWizardUnlocked(WizardType type) => IsLoggedIn && GetWizard(type) is { IsUnlocked: true };

    /// <summary>Unlocks the wizards without animations and events.</summary>
    public void EnsureWizardsAreUnlocked()
    {
        foreach (var wizard in wizards)
            wizard.IsUnlocked |= IsReached(wizard.WizardType);
    }

    public void BeforeStartWizardUnlock(WizardType type)
    {
        if (!IsWizardUnlocked(type))
            Raise(WizardWillBeUnlocked, type);
    }

    public void UnlockWizardOnClient(WizardType type)
    {
        if (GetWizard(type) is not { IsUnlocked: false } wizard)
            return;
        wizard.IsUnlocked = true;
        QuestEvent.CharacterUnlocked(type).UpdateQuest(true);
        Raise(WizardUnlocked, type);
    }

    public void DispatchWizardUnlockComplete(WizardType type) => Raise(WizardUnlockComplete, type);

    /// <summary>
    /// Returns the wizard stored on this device, or else the one from the last battle. The default for new players may
    /// change, so it is the last choice.
    /// </summary>
    private WizardType LastActive(WizardLoginResponse response)
    {
        WizardType[] known =
            [(WizardType)UserPlayerPrefs.LastUsedWizard.GetInt(), response.userInfo?.activeWizard?.wizardType ?? default];
        return known.Append(wizards[0].WizardType).First(type => IsWizardUnlocked(type) || type == wizards[0].WizardType);
    }

    private static bool IsReached(WizardType type) => UserModel.Instance.Level >= type.WizardSettings()?.UnlockedOnLevel;

    /// <summary>The deck contains the collection's own card objects, so that it reflects upgrades.</summary>
    private static WizardInfo OwnWizard(WizardType type, List<UserCardInfo> deck) =>
        new(type, deck.Select(card => CardModel.Instance.GetSpellDefintion((SpellType)card.spellType)).OfType<SpellDefinition>())
        {
            IsUnlocked = IsReached(type),
        };

    private void Activate(WizardType type)
    {
        if (type == ActiveWizardType || !IsWizardUnlocked(type))
            return;
        ActiveWizardType = type;
        UserPlayerPrefs.LastUsedWizard.SetInt((int)type);
        EnsureDeck(type);
        Raise(ActiveWizardChanged, type);
    }

    private void Raise(EventType eventType, WizardType type) =>
        Dispatch(eventType, new WizardEvents.WizardTypeEventArgs(type, this));
}
