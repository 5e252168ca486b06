/*
 * Fills the bubble from its milestone's data and drives its size through one number, Expand. Its
 * setter applies the curves, updates the layout and moves the highlight along. ExpandTo animates
 * that number for both the preview and the claim, so a new animation replaces the running one. A
 * click previews the reward unless it is waiting to be claimed.
 */
using Gloamcraft.Battle;
using Gloamcraft.Protocol;
using static Gloamcraft.Protocol.LiveEventsMilestoneReward;

namespace Gloamcraft.Client;

/// <summary>The bubble that shows the reward of a milestone. It grows when it is presented and while it can be claimed.</summary>
public sealed partial class LiveEventMilestoneRenderer : NRenderer
{
    /// <summary>Used for rarities that have no reward icon of their own.</summary>
    private const string PlainCardsSprite = "ui_liveEvent_cards";

    private const float RarityTint = 0.3f;
    private const float GrowSeconds = 0.33f, HoldSeconds = 0.95f, ShrinkSeconds = 0.3f;

    private static readonly Dimension HighlightMargin = new(150);

    [Authored(Required = true)] public NComponent Checkmark, ClaimVFX;
    [Authored(Required = true)] public NComponent RewardSprite, RewardAmount, ChestRewardSprite, SpecificCard;
    [Authored(Required = true)] public NGroup MainGroup;

    /// <summary>The input of these curves is the expansion, from 0 to 1.</summary>
    [Authored(Required = true)] public AnimationCurve ScaleCurve, AspectRatioCurve, RewardSpriteHeight, AmountLabelAlpha;

    /// <summary>
    /// Lies outside the range from 0 to 1, so that the first assignment of 0 in OnStart passes the
    /// equality check and applies the curves.
    /// </summary>
    private float expand = -1;

    public float Expand
    {
        get => expand;
        set
        {
            if (value == expand)
                return;

            expand = value;
            ScaleFromCenter(ScaleCurve.Evaluate(value));
            RewardAmount.Alpha = AmountLabelAlpha.Evaluate(value);
            MainGroup.Width = new Dimension(AspectRatioCurve.Evaluate(value));
            RewardSprite.Height = new Dimension(RewardSpriteHeight.Evaluate(value));
            // The highlight is placed from the bounds of MainGroup, so the layout has to be
            // updated first.
            MainGroup.Parent!.ForceResize();
            PlaceHighlight();
        }
    }

    private LiveEventsMilestoneReward? Reward => Data as LiveEventsMilestoneReward;

    private Bounds2D HighlightBounds =>
        NComponentPositioningHelper.BoundsToRootSpace(MainGroup).ExpandFromCenter(HighlightMargin, HighlightMargin);

    /// <param name="duration">The duration of the complete change from 0 to 1.</param>
    public void ExpandTo(float target, float duration, float delay, Action? callback = null)
    {
        var end = Scalar.Clamp(target, 0, 1);
        // Brings the initial -1 into range, so that the duration below is right even before
        // OnStart.
        Expand = Scalar.Clamp(expand, 0, 1);
        // Without the skipped callback, an interrupted preview would start to shrink the bubble
        // during a claim offer.
        MainGroup.StopAllAnimations(skipCallback: true);
        // Scaled by the distance left: from 0.4 to 1 with a duration of 0.45 it takes 0.27
        // seconds.
        MainGroup.AddAnimation(
            value => Expand = value, EasingFunctions.Linear, expand, end, MathF.Abs(expand - end) * duration, timeToStart: delay,
            callback: callback);
    }

    /// <summary>
    /// From 0 the preview takes 0.33 seconds to grow, 0.95 to hold and 0.3 to shrink. The hold is
    /// the delay of the second animation, so a click during it starts the preview anew.
    /// </summary>
    public void PreviewExpand()
    {
        AudioSystem.PostEvent(LiveEventAudio.PreviewMilestoneShow);
        ExpandTo(1, GrowSeconds, 0, () =>
        {
            AudioSystem.PostEvent(LiveEventAudio.PreviewMilestoneHide);
            ExpandTo(0, ShrinkSeconds, HoldSeconds);
        });
    }

    protected override void OnStart()
    {
        base.OnStart();
        SafeSubscribe(this, MouseEvents.OnClick, OnClick);
        Expand = 0;
        FitScreen(PlaceHighlight);
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        // Without a reward the bubble also gives up its place in the layout, and its old content
        // stays untouched.
        VisibleEnabledAndIncludeInLayout = Reward != null;
        if (Reward is not { rewardType: var type } reward)
            return;

        Checkmark.VisibleAndEnabled = LiveEventUtil.IsClaimed(reward);
        // Rarity and currency rewards share this sprite and label; a chest and a specific card
        // have components of their own.
        RewardSprite.Visible = RewardAmount.Visible = type is MilestoneRewardType.CardByRarity or MilestoneRewardType.Currency;
        if (type == MilestoneRewardType.CardByRarity)
            ShowRarity(reward.cardRarity);
        else if (type == MilestoneRewardType.Currency)
            ShowAmount(reward.currencyType.GetSpriteName(), reward.rewardAmount.ToStringLookup(), default);
        ChestRewardSprite.Visible = type == MilestoneRewardType.Chest;
        ChestRewardSprite.Texture!.mainTexture = ChestUtil.LoadChestTexture(reward.chestType);
        SpecificCard.Visible = type == MilestoneRewardType.SpecificCard;
        // Spell numbers below 1 stand for no card, so no settings are looked up for them.
        SpecificCard.Texture!.mainTexture = reward.specificSpell < 1
            ? null
            : CardResources.SpellTexture(Game.Settings.SpellSettingFor((SpellType)reward.specificSpell, LevelInfo.NoUpgrades));
        // New data may arrive during an offer, and the effect must then stay.
        ClaimVFX.Visible = waitingForClaim;
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        // Ends an offer that is still open, so that the Add made in Offer is matched by a Remove.
        HideHighlight();
    }

    private void ShowRarity(CardRarity rarity) => ShowAmount(
        CardResources.GetRewardSpriteIcon(rarity) is { Length: > 0 } icon ? icon : PlainCardsSprite,
        CardResources.LocalizedString(rarity), CardResources.ToColor(rarity).GetWithAlpha(RarityTint));

    private void ShowAmount(string sprite, string text, Color tint)
    {
        RewardSprite.Sprite!.SpriteName = sprite;
        RewardAmount.Label!.Text = text;
        RewardAmount.Label.ColorOver = tint;
    }
}
