using System.Linq;

namespace Gloamcraft.Client;

/// <summary>The part of an entry that expands and shows both decks. At most one entry is expanded.</summary>
public sealed partial class BattleHistoryItemRenderer
{
    private const float FoldSeconds = 0.2f, ButtonFadeSeconds = 0.3f, ManaFadeSeconds = 0.2f;
    private const int CardsInRow = 5;

    [Authored(Required = true)] private NGroup HeaderGroup;
    [Authored(Required = true)] private NComponent ExpandButton;
    [Authored(Required = true)] private NComponent CollapseButton;

    /// <summary>A click on this has the same effect as one on the two buttons.</summary>
    [Authored(Required = true)] private NComponent HighlightGroup;
    [Authored(Required = true)] private NGroup ExpandGroup;
    [Authored] private Dimension ExpandedContentHeight;
    [Authored(Required = true)] private NList LeftPlayerDeck;
    [Authored(Required = true)] private NList RightPlayerDeck;
    [Authored(Required = true)] private AnimationCurve cardScalingCurve;
    [Authored] private float cardAnimationDuration = 0.3f;
    [Authored] private float cardAnimationOffset = 0.05f;

    public bool ContentExpanded { get; private set; }

    private BattleHistoryRenderer Section => field ??= GetComponentInParents<BattleHistoryRenderer>(true)!;

    private void SubscribeToExpanding()
    {
        foreach (var handle in (NComponent[])[ExpandButton, CollapseButton, HighlightGroup])
        {
            SafeSubscribe(handle, MouseEvents.OnPress, OnExpandButtonPress);
            SafeSubscribe(handle, MouseEvents.OnClick, OnExpandButtonClick);
        }
    }

    private void OnExpandButtonPress(EventArgs args)
    {
        if (args is PressArgs { IsDown: true })
            AudioSystem.PostEvent(ContentExpanded ? "UI_REPLAY_DROPDOWN_UP_PRESS" : "UI_REPLAY_DROPDOWN_DOWN_PRESS");
    }

    private void OnExpandButtonClick()
    {
        AudioSystem.PostEvent(ContentExpanded ? "UI_REPLAY_DROPDOWN_UP_RELEASE" : "UI_REPLAY_DROPDOWN_DOWN_RELEASE");
        if (ContentExpanded)
            CollapseRenderer();
        else
            ExpandRenderer();
    }

    private void ExpandRenderer()
    {
        ContentExpanded = true;
        foreach (var other in List!.Renderers.OfType<BattleHistoryItemRenderer>().Where(entry => entry != this))
            other.CollapseRenderer();
        FoldTo(ExpandedContentHeight, SetupPlayerDecks);
        ShowContentPlayButton(0f);
        ExpandGroup.AddAnimation01(ShowContentPlayButton, EasingFunctions.EaseOutSine, FoldSeconds, timeToStart: FoldSeconds);
    }

    private void CollapseRenderer()
    {
        if (!ContentExpanded)
            return;
        ContentExpanded = false;
        FoldTo(0f, () => LeftPlayerDeck.DataProvider = RightPlayerDeck.DataProvider = null);
    }

    /// <summary>Starts at the current height, even if a previous animation has not finished.</summary>
    private void FoldTo(float height, Action then)
    {
        ExpandGroup.StopAllAnimations(skipCallback: true);
        var from = ExpandGroup.Height;
        ExpandGroup.AddAnimation(SetFoldHeight, EasingFunctions.EaseInOutSine, from, height, FoldSeconds, callback: () =>
        {
            SetFoldHeight(height);
            Section.ExpandComplete(this);
            then();
        });
        SetupExpandColapseButtons();
    }

    private void SetFoldHeight(float height)
    {
        ExpandGroup.Height = height;
        ExpandGroup.VisibleAndEnabled = height > 0f;
        // The cards are not clipped, so they must be invisible before the next entry moves over them.
        LeftPlayerDeck.Alpha = RightPlayerDeck.Alpha = MathF.Pow(height / ExpandedContentHeight, 4f);
        Height = HeaderGroup.Height + height;
        Section.SetDirty();
    }

    private void SetupExpandColapseButtons()
    {
        ExpandButton.VisibleAndEnabled = PlayButtonHeader.Enabled = !ContentExpanded;
        CollapseButton.VisibleAndEnabled = ContentExpanded;
        PlayButtonContent.Visible = ContentExpanded;
        if (ContentExpanded || CanRunReplay)
        {
            FadeAnimator.Fade(PlayButtonHeader, fadeIn: !ContentExpanded, ButtonFadeSeconds);
            return;
        }

        FadeAnimator.StopFading(PlayButtonHeader);
        PlayButtonHeader.Alpha = disabledPlayButtonAlpha;
    }

    private void ShowContentPlayButton(float share)
    {
        PlayButtonContent.ScaleFromCenter(0.9f + 0.1f * share);
        PlayButtonContent.Alpha = MathF.Min(share, PlayButtonAlpha);
    }

    private void SetupPlayerDecks()
    {
        LeftPlayerDeck.DataProvider = own?.wizard?.cards;
        RightPlayerDeck.DataProvider = opponent?.wizard?.cards;
        AudioSystem.PostEvent("UI_REPLAY_DROPDOWN_CARD_SHINE");
        foreach (var card in LeftPlayerDeck.Renderers.Concat(RightPlayerDeck.Renderers).Cast<ReplayCardRenderer>())
            AnimateCard(card, step: card.Index % CardsInRow + (card.Index < CardsInRow ? 0 : 1));
    }

    private void AnimateCard(ReplayCardRenderer card, int step)
    {
        card.StopAllAnimations(skipCallback: true);
        card.Alpha = 0f;
        card.AddAnimation01(
            share => card.Alpha = card.WhiteFlash.Alpha = share, EasingFunctions.EaseOutSine, cardAnimationDuration,
            step * cardAnimationOffset, callback: () =>
            {
                card.WhiteFlash.Alpha = 0f;
                FadeAnimator.FadeIn(card.CardRenderer.ManaGroup, ManaFadeSeconds);
            });
        card.AddAnimation(scale => card.ScaleFromCenter(scale), cardScalingCurve);
    }
}
