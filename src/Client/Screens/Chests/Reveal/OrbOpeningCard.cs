using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>
/// One card of the reveal with its name and count. Its data is a reward. It forwards the events of its animation.
/// </summary>
public sealed partial class OrbOpeningCard : NRenderer
{
    public const string Path = "UIPrefabs/OrbOpening/OrbOpeningCard";

    private const string EffectsPath = "UIPrefabs/OrbOpening/OrbOpeningCardEffects";
    private const float NewCardInfoFade = 0.4f;

    [Authored(Required = true)] public NComponent6D effectsNComponent3D;

    /// <summary>Follows the movement of the card.</summary>
    [Authored(Required = true)] private NGroup cardInfoGroup;

    [Authored(Required = true)] private NGroup nameAndCountGroup, cardInfo2D, newCardLabelGroup, newCardInfoGroup;
    [Authored(Required = true)] private NLabel numberOfCards, nameLabel;
    [Authored(Required = true)] private BaseCardRenderer newCardTitle, newCardDescription;
    [Authored] private CardClassRenderer? cardClassRenderer;

    /// <summary>If true, every card is explained and not only new ones.</summary>
    [Authored] private bool isTutorial;

    public OrbOpeningAnimationSettings Settings { get; set; } = null!;
    public CardRewardInfo RewardInfo { get; private set; } = null!;
    public CardOpeningAnimations CardAnimations { get; private set; } = null!;
    public int CardIndex { get; private set; }

    public bool IsUpgradeItem => RewardInfo.UpgradeItem != null;

    private bool IsExplained => RewardInfo.IsNewCard || isTutorial;

    /// <summary>Creates a card that lies face down at the given position in the pile.</summary>
    public static OrbOpeningCard Create(
        NGroup parent, OrbOpeningAnimationSettings settings, Reward reward, Vector2 size, int index)
    {
        var card = parent.InstantiateChild<OrbOpeningCard>(Path)!;
        card.Settings = settings;
        card.Data = reward;
        card.Resize(size.x, size.y);
        card.SetUp(index);
        return card;
    }

    public void SetUp(int cardIndex)
    {
        CardIndex = cardIndex;
        CardAnimations.SetUpCard(cardIndex, RewardInfo);
        ShowCardOnly();
    }

    public void ShowCardOnly()
    {
        StopAllAnimations(skipCallback: true);
        cardInfo2D.Visible = nameAndCountGroup.Visible = newCardInfoGroup.Visible = newCardLabelGroup.Visible = false;
        CardAnimations.SetUpgradeVfxActive(false);
    }

    public void StartOpeningAnimation(bool skipNewCardPopup)
    {
        AudioSystem.PostEvent("UI_SPELLUNLOCK_SEQUENCE_CARD_TAP_RELEASE");
        PostRaritySound("START");
        Enabled = false;
        CardAnimations.StartOpeningAnimation(RewardInfo.IsNewCard);
        if (!RewardInfo.IsNewCard || skipNewCardPopup)
            return;
        AudioSystem.PostEvent("UI_SPELLUNLOCK_SEQUENCE_START_NEW");
        NewCardOpeningPopup.Show(this);
    }

    public void EndNewCardOpeningAnimation(bool hideAtOnce)
    {
        if (hideAtOnce)
            newCardInfoGroup.Visible = false;
        else
            FadeAnimator.FadeOut(newCardInfoGroup, NewCardInfoFade);
        newCardLabelGroup.Visible = false;
        CardAnimations.EndNewCardOpeningAnimation();
        InvokeAfterSeconds(0.1, static () => AudioSystem.PostEvent("UI_SPELLUNLOCK_SEQUENCE_NEW_DROP"));
    }

    protected override void OnStart()
    {
        base.OnStart();
        FitScreen(PlaceNewCardInfo);
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        RewardInfo = new CardRewardInfo((Reward)Data!);
        CardAnimations = effectsNComponent3D.InstantiateTemplate<CardOpeningAnimations>(EffectsPath)!;
        SafeSubscribe(CardAnimations, CardOpeningAnimations.OpeningFinished, OnOpeningFinished);
        SafeSubscribe(CardAnimations, CardOpeningAnimations.OpeningNewFinished, OnOpeningNewFinished);

        cardClassRenderer?.Data = RewardInfo.SpellDefinition ?? (object?)RewardInfo.UpgradeItem;
        // A single long word is scaled down instead of being split.
        nameLabel.Label!.MaxLineCount = RewardInfo.Title.Trim().AsSpan().ContainsAny(' ', '\n') ? 2 : 1;
        nameLabel.Label.Text = RewardInfo.Title.ToUpperInvariant();
        numberOfCards.Label!.Text = "x" + RewardInfo.Count.ToAmountString();
        if (IsExplained)
            newCardTitle.Data = newCardDescription.Data = RewardInfo.SpellDefinition;
    }

    /// <summary>Keeps name and count at the card, which also moves when the window changes its size.</summary>
    protected override void EngineLateUpdate()
    {
        base.EngineLateUpdate();
        if (nameAndCountGroup.Visible)
            cardInfoGroup.SetPivotPosition(CardAnimations.ActiveCardTransform.Position, 0.5f, 0.5f);
    }

    private void OnOpeningFinished()
    {
        if (!RewardInfo.IsNewCard)
            InvokeAfterSeconds(0.2, () => PostRaritySound("EFFECT"));
        Dispatch(CardOpeningAnimations.OpeningFinished);
        nameAndCountGroup.Visible = cardInfo2D.Visible = true;
        SetInfoAlpha(0);
        AddAnimation(SetInfoAlpha, Settings.cardNameFadeIn);
    }

    private void SetInfoAlpha(float alpha) => nameAndCountGroup.Alpha = cardInfo2D.Alpha = alpha;

    private void OnOpeningNewFinished()
    {
        if (RewardInfo.IsNewCard && !isTutorial)
        {
            AudioSystem.PostEvent("UI_SPELLUNLOCK_SEQUENCE_NEW_GLOW");
            CardAnimations.SetNewVfxActive(true);
        }
        if (IsExplained)
            ShowNewCardInfo();
        Dispatch(CardOpeningAnimations.OpeningNewFinished);
    }

    private void PlaceNewCardInfo()
    {
        var offset = Scalar.Lerp(-1.66f, -1.88f, RevealLayout.WideScreenShare(DisplayChangeMonitor.AspectRatio));
        newCardInfoGroup.LayoutSettings!.RightOffset.SetRelative(offset);
        newCardInfoGroup.Parent!.ForceResize();
    }

    private void ShowNewCardInfo()
    {
        newCardInfoGroup.Visible = newCardLabelGroup.Visible = true;
        newCardInfoGroup.Parent!.ForceResize();
        newCardInfoGroup.Alpha = 0;
        AddAnimation(alpha => newCardInfoGroup.Alpha = alpha, Settings.cardProgressFadeIn);
    }

    private void PostRaritySound(string moment)
    {
        var rarity = RewardInfo.EffectRarity switch
        {
            CardRarity.Common => "01_COMMON",
            CardRarity.Rare => "02_RARE",
            CardRarity.Epic => "03_EPIC",
            CardRarity.Legendary => "04_LEGENDARY",
            _ => null,
        };
        if (rarity != null)
            AudioSystem.PostEvent($"UI_SPELLUNLOCK_SEQUENCE_{rarity}_{moment}");
    }
}
