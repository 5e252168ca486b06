using System.Collections;
using System.Globalization;

namespace Gloamcraft.Client;

// Shows the result step by step: the chest drops, the trophies are counted, and the guild points and gold follow.
public sealed partial class BattleEndedPopup
{
    private const string CountSound = Sound + "SCORE_SPELLSCAST_";
    private const string CountParameter = "RTPC_" + CountSound;
    private const string ShowTrigger = "Show";
    private const float ShareOfFreeRoom = 0.75f;

    [Authored(Required = true)] private NComponent middleContent;
    [Authored(Required = true)] private NGroup vfxHolder;
    [Authored(Required = true)] private NComponent6D victoryVfx;
    [Authored(Required = true)] private NComponent6D defeatVfx;

    [Authored(Required = true)] private OpponentUserInfo defeatedOpponentRenderer;
    [Authored(Required = true)] private NGroup ratingGroup;
    [Authored(Required = true)] private NLocalizedLabel youLostLabel;

    [Authored(Required = true)] private BattleEndedChestRenderer chestRenderer;
    [Authored(Required = true)] private NGroup chestRewardTitleGroup;
    [Authored(Required = true)] private NGroup noMoreSlotsGroup;
    [Authored(Required = true)] private NComponent chestBackground;
    [Authored(Required = true)] private Texture chestBackgroundGrayed;
    [Authored] private Vector3 chestMeshRotation;

    [Authored(Required = true)] private NComponent guildChestGroup;
    [Authored(Required = true)] private NGroup guildChestCoinGroup;
    [Authored(Required = true)] private StateMachine guildChestFrame;
    [Authored(Required = true)] private StateMachine guildChestFlare;

    [Authored(Required = true)] private NGroup goldTotalGroup;
    [Authored(Required = true)] private NComponent goldRewardsHolder;
    [Authored(Required = true)] private NLabel spellsCastRewardAmount;
    [Authored(Required = true)] private NGroup spellCastCoinGroup;
    [Authored(Required = true)] private StateMachine spellCastCurrencyFrame;
    [Authored(Required = true)] private StateMachine spellCastCurrencyFlare;
    [Authored(Required = true)] private NComponent goldCapHolder;
    [Authored(Required = true)] private NLabel resetTimeLabel;

    [Authored] private float flareAnimationDuration = 0.4f;
    [Authored] private float currencyFrameFlashDuration = 0.2f;
    [Authored] private float labelAnimationDuration = 1;

    private readonly List<NAnimation?> counting = [];

    /// <summary>The sizes for narrow screens, or the usual ones while those are in use.</summary>
    private Dimension otherWidth = new(700), otherStoryWidth = new(652), otherPrizeWidth = new(270);
    private NLayoutSize otherPrizeLeft = new Dimension(16);
    private NLayoutSize otherMiddleLeft = new Dimension(302), otherMiddleRight = new Dimension(16);
    private bool isNarrow;

    private StateMachine[] Flashes => [guildChestFrame, guildChestFlare, spellCastCurrencyFrame, spellCastCurrencyFlare];

    private static void Flash(StateMachine effect)
    {
        effect.SceneObject.Active = true;
        // The row's layout was calculated without this effect.
        effect.GetComponent<NComponent>()?.Parent?.ForceResize();
        effect.SetTrigger(ShowTrigger);
    }

    /// <summary>Moves the content aside, so that the winner is visible next to it.</summary>
    private void MakeRoomForWinner()
    {
        var aside = (Screen.Width - contentHolder.Width) / 2 * ShareOfFreeRoom;
        foreach (var part in (ReadOnlySpan<NComponent>)[contentHolder, story])
            part.LayoutSettings!.CenterHorizontalOffset.SetAbsolute(aside);
        var title = topCushion.Parent!;
        title.LayoutSettings!.LeftOffset.SetAbsolute(aside);
        title.LayoutSettings.RightOffset.SetAbsolute(-aside);
        // On narrow panels, each of the two elements is centred in one half.
        var quarter = nextBattle.Visible && isNarrow ? contentHolder.Width / 4 : 0f;
        tapToContinue.LayoutSettings!.CenterHorizontalOffset.SetAbsolute(aside - quarter);
        nextBattle.LayoutSettings!.CenterHorizontalOffset.SetAbsolute(
            aside + (quarter > 0 ? quarter : (contentHolder.Width - nextBattle.Width) / 2));
        title.Parent!.ForceResize();
    }

    /// <summary>Exchanges the usual sizes with those for a screen that has no room for the winner otherwise.</summary>
    private void ExchangeSizes()
    {
        isNarrow = !isNarrow;
        contentHolder.ExchangeWidth(ref otherWidth);
        Dimension storyWidth = story.Label!.MaxWidth;
        story.Label.MaxWidth = otherStoryWidth;
        otherStoryWidth = storyWidth;
        var prize = chestBackground.Parent!;
        prize.ExchangeWidth(ref otherPrizeWidth);
        prize.LayoutSettings!.LeftOffset.Exchange(ref otherPrizeLeft);
        middleContent.LayoutSettings!.LeftOffset.Exchange(ref otherMiddleLeft);
        middleContent.LayoutSettings.RightOffset.Exchange(ref otherMiddleRight);
        prize.Parent!.ForceResize();
    }

    private void PrepareResult(BattleEndArgs result)
    {
        try
        {
            FillAmounts(result);
        }
        catch (Exception error)
        {
            NLog.FatalError("BattleEndPopup.FillAmounts error", error);
        }
        story.Label!.Text = DecisiveCard.Describe(result) ?? "";
        story.Visible = story.Label.Text != "";
        OfferNextBattle(result);
        PrepareChest(result);
        PrepareRows(result);
        if (result.HasRewards)
        {
            Dimension usualWidth = contentHolder.Width;
            FitScreen(() => Screen.Width - usualWidth < usualWidth / 3, ExchangeSizes);
            FitScreen(MakeRoomForWinner);
        }

        vfxHolder.InstantiateChild<NComponent6D>(result.UserIsWinner ? victoryVfx : defeatVfx);
        vfxHolder.ForceResize();
        defeatedOpponentRenderer.SetReward(result);
    }

    private void FillAmounts(BattleEndArgs result)
    {
        spellsCastRewardAmount.Label!.Text = "0";
        goldRewardsHolder.VisibleAndEnabled = result.RemainingGoldCap > 0;
        goldCapHolder.VisibleAndEnabled = result.RemainingGoldCap <= 0;
        // The server's time is known only roughly. Midnight must not become 23:59.
        resetTimeLabel.Label!.Text = result.GoldCapResetDate.AddSeconds(30).ToString("t", CultureInfo.CurrentCulture);
    }

    private void PrepareChest(BattleEndArgs result)
    {
        var hasChest = result is { UserIsWinner: true, Chest: not null };
        if (hasChest)
            chestRenderer.Data = result;
        if (!result.UserIsWinner || result.ChestStockFull)
            chestBackground.Texture!.mainTexture = chestBackgroundGrayed;
        noMoreSlotsGroup.VisibleAndEnabled = hasChest && result.ChestStockFull;
        youLostLabel.VisibleAndEnabled = !result.UserIsWinner;
        chestRewardTitleGroup.VisibleAndEnabled = hasChest && !result.ChestStockFull;
        chestRewardTitleGroup.MainLabel!.Label!.Text = result.Chest?.type.GetLocalizedName() ?? "";
    }

    private void PrepareRows(BattleEndArgs result)
    {
        foreach (var effect in Flashes)
            effect.SceneObject.Active = false;
        spellsCastRewardAmount.Visible = spellCastCoinGroup.Visible = guildChestCoinGroup.Visible = false;
        ShowRow(guildChestGroup, result.GotGuildChestPoint);
        ShowRow(ratingGroup, result.RealRatingDiff != 0 || !result.IsTutorial);
        ShowRow(goldTotalGroup, result.GoldTotal >= 1 || !result.IsTutorial);

        static void ShowRow(NComponent row, bool shown)
        {
            row.VisibleEnabledAndIncludeInLayout = shown;
            row.Parent!.ForceResize();
        }
    }

    private IEnumerator ShowResult(BattleEndArgs result)
    {
        FadeAnimator.FadeIn(content, 0.25f);
        if (chestRenderer.Data != null)
        {
            chestRenderer.Visible = true;
            chestRenderer.SpawnChest();
            chestRenderer.SetChestRotation(chestMeshRotation);
            yield return new WaitForSeconds(0.25f);
        }
        yield return defeatedOpponentRenderer.AnimateRatingReward(result);
        yield return new WaitForSeconds(0.325f);
        if (result.GotGuildChestPoint)
            UpdateGuildChest(() => UpdateGoldStats(result));
        else
            UpdateGoldStats(result);
    }

    private void UpdateGuildChest(Action onComplete)
    {
        Flash(guildChestFrame);
        AudioSystem.PostEvent(CountSound + "SEQUENCECOUNT_START");
        AudioSystem.PostEvent(Sound + "SCORE_TOTALGEMS_SEQUENCECOUNT_START");
        After(currencyFrameFlashDuration, () => guildChestCoinGroup.Visible = true);
        After(currencyFrameFlashDuration + labelAnimationDuration, () => EndCount(guildChestFlare));
        After(currencyFrameFlashDuration + labelAnimationDuration + flareAnimationDuration, onComplete);
    }

    private void UpdateGoldStats(BattleEndArgs result)
    {
        if (result.RemainingGoldCap <= 0)
            return;
        if (result.GoldTotal < 1)
        {
            ShowGold();
            return;
        }
        Flash(spellCastCurrencyFrame);
        AudioSystem.PostEvent(CountSound + "SEQUENCECOUNT_START");
        After(currencyFrameFlashDuration, ShowGold);
        CountGold(result.GoldTotal);

        void ShowGold() => spellsCastRewardAmount.Visible = spellCastCoinGroup.Visible = true;
    }

    private void CountGold(int total)
    {
        var written = 0;
        counting.Add(AddAnimation01(
            part => Write(total * part), EasingFunctions.EaseOutQuadratic, labelAnimationDuration, currencyFrameFlashDuration,
            callback: () =>
            {
                Write(total);
                EndCount(spellCastCurrencyFlare);
            }));

        void Write(float gold)
        {
            if ((int)gold == written)
                return;
            written = (int)gold;
            spellsCastRewardAmount.Label!.Text = written.ToAmountString();
            AudioSystem.PostEvent(CountSound + "SEQUENCE_TICK");
            AudioSystem.SetParameter(CountParameter + "PERCENTAGE_THROUGH_SEQUENCE", gold / total);
            AudioSystem.SetParameter(CountParameter + "GEM_NUMBER", gold);
        }
    }

    private static void EndCount(StateMachine flare)
    {
        AudioSystem.PostEvent(CountSound + "SEQUENCECOUNT_END");
        Flash(flare);
    }

    private void After(float seconds, Action step) => counting.Add(AddAnimation01(static _ => { }, seconds, callback: step));
}
