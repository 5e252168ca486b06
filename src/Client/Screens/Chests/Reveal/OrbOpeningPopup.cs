using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>
/// Shows received rewards: gold and gems fly to the header, and cards are turned over one by one, arranged in a grid and
/// moved to the deck. The cards are added to the collection when the popup closes. The caller must pass on its backdrop with
/// <see cref="MenuScope.HandOverTo"/>.
/// </summary>
public sealed partial class OrbOpeningPopup : Popup
{
    /// <summary>Raised on the popup's group when a card starts to turn over.</summary>
    public static readonly EventType CardClamingStarted = EventManager.CreateEventType();

    private const string Path = "UIPrefabs/OrbOpening/OrbOpeningPopup";
    private const float FadeInDuration = 0.2f, CurrencyFlight = 0.3f;

    [Authored] public TutorialController? ClaimSpellTutorial;
    [Authored(Required = true)] private OrbOpeningAnimationSettings settings;
    [Authored(Required = true)] private NComponent vignette;

    private readonly List<CurrencyTransaction> currencyRewards = [];
    private List<Reward> originalRewards = [];
    private Vector3 cardsOriginPosition;
    private Action? onClose;

    /// <summary>Cards and upgrade items in the order in which they are turned over.</summary>
    public List<OrbOpeningCard> AllRenderers { get; } = [];

    private static ApplicationHeaderController? Header => ApplicationHeaderController.Instance;

    /// <summary>
    /// The popup is invisible until <see cref="StartAnimations"/> is called. The rewards can also be passed to that method.
    /// </summary>
    /// <param name="cardsOriginPosition">The start of the flying currencies, in world coordinates.</param>
    public static OrbOpeningPopup CreatePopup(List<Reward>? rewards, Vector3 cardsOriginPosition, Action? onClose)
    {
        var popup = GuiUtil.InstantiatePopup<OrbOpeningPopup>(Path)!;
        popup.MyComponent.VisibleAndEnabled = false;
        popup.cardsOriginPosition = cardsOriginPosition;
        popup.onClose = onClose;
        if (rewards != null)
            popup.Initialize(rewards);
        return popup;
    }

    public void StartAnimations(List<Reward>? rewards, string sound)
    {
        MenuScope.Of(this).SaveHeader().FreezeWallet();
        if (Header is { } header)
        {
            header.ShowCurrencyGroupHolder();
            header.ShowCurrencies();
            header.HideUsernameAndRatingGroup();
            header.HideLevelGroupHolder();
            header.HideBackButton();
            header.HideTitle();
        }
        AudioSystem.PostEvent(sound);
        MyComponent.VisibleAndEnabled = true;
        DisplayPopup();
        if (rewards != null)
            Initialize(rewards);
        ContinueAnimations();
    }

    /// <summary>Shows a flash of light around a position in the popup.</summary>
    public void AnimateVignetteEffect(Vector2 position)
    {
        vignette.MoveTo(position.x - vignette.Width / 2, position.y - vignette.Height / 2);
        vignette.Alpha = 1;
        vignette.Visible = true;
        AddAnimation(alpha => vignette.Alpha = alpha, settings.vignetteFadeOut, callback: () => vignette.Visible = false);
    }

    public override void AnimatePopupOpening(NComponent? originComponent, Action? callback) =>
        FadeAnimator.FadeIn(MyComponent, FadeInDuration, callback: callback);

    public override void PerformDefaultAction()
    {
        try
        {
            OnTap();
        }
        catch (Exception e)
        {
            Logger.FatalError("The reveal could not go on", e, this);
        }
    }

    protected override void OnStart()
    {
        base.OnStart();
        if (ClaimSpellTutorial != null)
            StartRoutine(ClaimSpellTutorial.StartTutorialAndWaitComplete());
    }

    protected override void OnClose()
    {
        base.OnClose();
        UserModel.Instance.GiveCardRewards(originalRewards);
        onClose?.Invoke();
    }

    private void Initialize(List<Reward> rewards)
    {
        originalRewards = rewards;
        foreach (var reward in rewards)
            SortOut(reward);
        PanelsAdded();
        tapToAddToDeckButton.VisibleAndEnabled = false;
        SafeSubscribe(MyComponent, MouseEvents.OnClick, OnTap);
    }

    private void SortOut(Reward reward)
    {
        switch (reward)
        {
            case { type: RewardType.UpgradeItem, upgradeCurrency: { } item } when Enum.IsDefined(item.upgradeClass):
            case { type: RewardType.Spell } when SpellTypeUtil.SpellSettings((SpellType)reward.spellType) != null:
                AddCard(reward);
                break;
            case { type: RewardType.Currency }:
                if (reward.currencies is { softCurrency: > 0 } or { hardCurrency: > 0 })
                    currencyRewards.Add(reward.currencies);
                break;
            case { type: RewardType.Spell or RewardType.UpgradeItem }:
                EngineLog.Error($"Unknown reward left out: {reward.type} {reward.spellType}");
                break;
            default:
                EngineLog.Error("Reward type not supported: " + reward.type);
                break;
        }
    }

    private void ContinueAnimations()
    {
        if (currencyRewards.Count > 0)
            ThrowCurrencies();
        else if (AllRenderers.Count > 0)
            ShowPile();
        else
            Close(forceClose: true);
    }

    private void ThrowCurrencies()
    {
        MenuScope.Of(this).ThawWallet();
        foreach (var gain in currencyRewards)
        {
            if (gain.hardCurrency > 0)
                FlyingCurrency.ThrowGems(cardsOriginPosition, gain.hardCurrency, null);
            if (gain.softCurrency > 0)
                FlyingCurrency.ThrowGold(cardsOriginPosition, gain.softCurrency, null);
        }
        currencyRewards.Clear();
        InvokeAfterSeconds(CurrencyFlight, ContinueAnimations);
    }
}
