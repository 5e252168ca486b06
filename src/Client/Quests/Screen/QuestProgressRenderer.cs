using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>
/// One quest slot. It shows the state that the player saw last until <see cref="MarkAsSeen"/> animates the changes.
/// </summary>
public sealed partial class QuestProgressRenderer : NRenderer
{
    private const float SignFade = 0.4f, LockedAlpha = 0.5f, HintSeconds = 5;

    /// <summary>Contains everything except the picture.</summary>
    [Authored(Required = true)] private NGroup contentGroup;
    [Authored(Required = true)] private NGroup progressGroup, rewardGroup;
    [Authored(Required = true)] private NLocalizedLabel titleLabel, actionLabel, gemsReward;
    [Authored(Required = true)] private NLabel progressLabel;
    [Authored(Required = true)] private NComponent progressBarBlue, progressBarGreen, backgroundPanel;
    [Authored(Required = true)] private NComponent chestTexture, questRefreshButton;
    [Authored(Required = true)] private NComponent6D glowVfxHolder, explodeVfxHolder, chestGlowVfxHolder, mainImageHolder;
    [Authored(Required = true)] private Renderer mainImageMesh;
    [Authored(Required = true)] private Material mainImageMasked, lockedQuestImage;

    /// <summary>The duration of one wobble in seconds.</summary>
    [Authored] private float rotationDuration;
    [Authored] private Dimension minProgressWidth = new(20);

    private NAnimation? rotationAnimation;

    public QuestModel.QuestInfo? QuestInfo => Data as QuestModel.QuestInfo;

    public void Init()
    {
        UIGroomingCommands.CompressPanelDepths(this);
        if (QuestInfo is not { Seen: true } quest)
        {
            ShowLockedQuest();
            return;
        }
        Alpha = 1;
        ShowQuest(quest, quest.LastSeenProgress);
        var isDone = quest.LastSeenProgress >= quest.Goal;
        progressGroup.Visible = !isDone;
        actionLabel.Visible = isDone;
        ShowGlows(isDone);
    }

    /// <summary>Starts with a random offset, so that neighbouring cells do not wobble in sync.</summary>
    public void StartRefreshMode()
    {
        if (QuestInfo is not { IsCompleted: false })
            return;
        FadeAnimator.FadeIn(questRefreshButton, SignFade);
        rotationAnimation = Loop01(part => RotateFromCenter(MathF.Sin(Index + part * MathF.Tau)), rotationDuration);
    }

    public void StopRefreshMode()
    {
        if (rotationAnimation == null)
            return;
        FadeAnimator.FadeOut(questRefreshButton, SignFade);
        rotationAnimation.Stop(skipCallback: true);
        rotationAnimation = null;
        RotateFromCenter(0);
    }

    public void ShowCompleteToClaimHint()
    {
        var words = NLocalization.Get("quest_complete_to_claim_hint");
        if (QuestInfo?.Settings.QuestType is not (QuestType.UpgradeXCards or QuestType.UnlockCharacter or QuestType.WatchReplay))
            words += " " + NLocalization.Get("quest_battles_that_count");
        PointDownHint.Show(
            NLocalization.Get("quest_not_complete"), words,
            NComponentPositioningHelper.ToRootSpace(progressGroup, NComponentPosition.TopCenter),
            HintController.CloseStrategy.AnyClickOrDrag, HintSeconds);
    }

    private void ShowLockedQuest()
    {
        Clickable = false;
        contentGroup.VisibleAndEnabled = false;
        Alpha = LockedAlpha;
        ShowPicture(lockedQuestImage, lockedQuestImage.MainTexture);
        ShowGlows(false);
    }

    private void ShowQuest(QuestModel.QuestInfo quest, int progress)
    {
        var settings = quest.Settings;
        contentGroup.VisibleAndEnabled = true;
        backgroundPanel.Visible = true;
        ShowPicture(mainImageMasked, settings.Texture);
        chestTexture.Texture!.mainTexture = settings.ChestTexture;
        titleLabel.LocalizationMethod = () => settings.Title;
        gemsReward.Visible = settings.GemReward > 0;
        gemsReward.LocalizationMethod = () =>
            NLocalization.Get(
                "quest_gems_reward", [settings.GemReward.ToStringLookup() + " " + LabelZL.DiamondsCurrencyPlaceholder]);
        progressGroup.Visible = true;
        progressGroup.Alpha = 1;
        progressBarBlue.Alpha = 1;
        progressBarBlue.Visible = progress > 0 && progress < quest.Goal;
        progressBarGreen.Visible = progress >= quest.Goal;
        ShowProgress(progress, quest.Goal);
    }

    /// <summary>
    /// Assigning a material creates a copy that has neither the render queue of the panel nor the alpha value of the cell, so
    /// both are set again.
    /// </summary>
    private void ShowPicture(Material material, Texture? picture)
    {
        mainImageHolder.Visible = true;
        mainImageMesh.SharedMaterial = material;
        mainImageMesh.Material!.MainTexture = picture;
        mainImageMesh.Material.SetAlpha(mainImageHolder.GlobalAlpha);
        mainImageHolder.UpdateRenderQueues();
    }

    private void ShowProgress(float progress, int goal)
    {
        progressBarBlue.Width = MathF.Max(minProgressWidth, progressBarBlue.Parent!.ContentWidth * progress / Math.Max(1, goal));
        progressLabel.Label!.Text = NLocalization.Get(
            "quest_renderer_progress_label",
            [Scalar.RoundToInt(progress).ToAmountString(), goal.ToAmountString()]);
    }

    private void ShowGlows(bool areShown)
    {
        if (areShown && !glowVfxHolder.HasContent)
        {
            glowVfxHolder.InstantiateTemplate("UIPrefabs/Quests/QuestCompleteVFX");
            chestGlowVfxHolder.InstantiateTemplate("UIprefabs/Quests/QuestsChestGlowVFX");
        }
        glowVfxHolder.Visible = chestGlowVfxHolder.Visible = areShown;
    }
}
