using System.Collections;
using static Gloamcraft.Framework.NComponentPositioningHelper;

namespace Gloamcraft.Client;

/// <summary>
/// Before a certain tutorial battle, guides the player to the first chest in the slots. The battle button is blocked until a
/// chest has been opened.
/// </summary>
public sealed class OpenChestTutorial : MainMenuTutorial
{
    private const float PauseBeforeHint = 0.2f, HighlightMargin = 100, HintWidth = 320, SmallScreenHandOffset = -35;

    private readonly Spotlight spotlight = new(HighlightMargin, TutorialHighlightController.CenterSpriteType.Circle);

    /// <summary>The position of that battle in the playing order.</summary>
    [Authored] private int levelNumber;

    /// <summary>The tutorial is skipped if the player has no more chests than this.</summary>
    [Authored] private int numOfChests;

    [Authored]
    private string chestHintTitleKey = "open_orb_tutorial_hint_title",
        chestHintDescriptionKey = "open_orb_tutorial_hint";
    [Authored] private bool initialVigneteVisibleAndEnabled = true, hasChestHint = true, guideToOpenChest = true;

    private ChestMainMenuRenderer? chestGroup;
    private HintRenderer? hintRenderer;

    public override bool CanStartTutorial => base.CanStartTutorial && levelNumber == Model.CurrentTutorialBattleId;

    private Vector2 HintAnchor => ToRootSpace(chestGroup!, NComponentPosition.TopCenter);

    protected override IEnumerator TutorialFlow()
    {
        fightButtonEnabled = false;
        yield return WaitForAllPopupsClosed();
        MainScreenActionMutex.Instance!.Release();
        if (ChestModel.Instance.NumberOfChests > numOfChests)
        {
            yield return new WaitForSeconds(PauseBeforeHint);
            ShowHintOnChest();
            yield return WaitForEvent(ChestModel.Instance, ChestModel.OpenChestStarted, GuideHandToChest);
            spotlight.ShineOn(null);
            hintRenderer.OrNull()?.Close();
        }

        EndTutorial();
    }

    protected override void OnFightButtonStopped()
    {
        if (chestGroup == null || initialVigneteVisibleAndEnabled)
            return;
        ShowHint("fight_button_need_to_open_chest_hint").CloseStrategy = HintController.CloseStrategy.AnyClick;
    }

    protected override void OnWizardSelectionStopped()
    {
        if (chestGroup != null)
            ShowHint("wizard_select_button_need_to_open_chest_hint").CloseStrategy = HintController.CloseStrategy.AnyClick;
    }

    /// <summary>The hint is shown above the chest, because next to it there are only menu buttons and other chests.</summary>
    private PointDownHint ShowHint(string key)
    {
        HintRendererWithTitle.RendererData Words() =>
            new() { TitleText = NLocalization.Get(chestHintTitleKey), DescriptionText = NLocalization.Get(key) };

        var words = Words();
        var hint = PointDownHint.Show(words.TitleText, words.DescriptionText!, HintAnchor);
        // On a narrow screen the first chest stands close to the navigation bar.
        hint.FitScreen(() =>
            hint.SetArrowPosition(NScreen.IsSmallAspectRatio ? HorizontalAlignment.Left : HorizontalAlignment.Right));
        hint.Width = Dimension.ScaledPixelsToReal(HintWidth);
        hint.ForceResize();
        hint.ResizeComponent();
        return KeepAnchored(KeepTranslated(hint, Words), () => HintAnchor);
    }

    private void ShowHintOnChest()
    {
        var slot = ChestModel.Instance.BattleChestsInStock.FindIndex(static chest => chest != null);
        chestGroup = MainScreenController.Instance!.ChestController.ChestList.GetRendererForIndex(slot) as ChestMainMenuRenderer;
        if (chestGroup == null || !hasChestHint)
            return;
        hintRenderer = ShowHint(chestHintDescriptionKey);
        hintRenderer.CloseStrategy = HintController.CloseStrategy.Custom;
        hintRenderer.CanCoexistWithOtherHints = true;
        hintRenderer.Enabled = false;
    }

    private void GuideHandToChest()
    {
        var isInView = IsInView(chestGroup);
        spotlight.ShineOn(isInView && initialVigneteVisibleAndEnabled ? chestGroup : null);
        hintRenderer.OrNull()?.Visible = isInView && HintController.Instance.TopHint == hintRenderer;
        if (!guideToOpenChest)
            return;
        if (isInView)
        {
            ShowHand(chestGroup!.ChestHolder, 0, HandDelay,
                NScreen.IsSmallAspectRatio ? Dimension.ScaledPixelsToReal(SmallScreenHandOffset) : 0);
        }
        else if (UpgradeCardTutorial.IsUpgradingCard)
        {
            ShowHand(null, 0, HandDelay);
        }
        else if (TopPopup is OpenChestPopup popup)
        {
            ShowHand(IfPressable(popup.OpenChestButton), 0, HandDelay);
        }
        else
        {
            GuideHandBack();
        }
    }
}
