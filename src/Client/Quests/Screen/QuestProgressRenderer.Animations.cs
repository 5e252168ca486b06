using System.Collections;

namespace Gloamcraft.Client;

// Animates the changes since the player last looked at the quests, one after the other.
public sealed partial class QuestProgressRenderer
{
    private const float UnlockFade = 0.2f, ContentFade = 0.4f;

    [Authored(Required = true)] private AnimationCurve chestAlphaCurve, chestDropCurve, progressFillCurve;
    [Authored] private Dimension chestDropYOffset;
    [Authored] private float progressFadeDuration;

    private QuestReplaceVFX? questReplaceVfx;
    private Routine? lastAnimation;
    private bool isFilling;

    public bool IsAnimating => lastAnimation is { IsDone: false };

    private QuestReplaceVFX ReplaceVfx =>
        questReplaceVfx ??= explodeVfxHolder.InstantiateTemplate<QuestReplaceVFX>("UIprefabs/Quests/QuestReplaceVFX")!;

    /// <summary>Called immediately before the model marks its quests as seen.</summary>
    public void MarkAsSeen()
    {
        if (QuestInfo is { Seen: false } fresh)
            Play(AnimateQuestReplace(fresh, fresh.LastSeenProgress));
        else if (QuestInfo is { } quest && quest.LastSeenProgress != quest.Progress)
            Play(AnimateProgressUpdate(quest, quest.LastSeenProgress, quest.Progress));
    }

    /// <summary>The picture bursts, and the slot is empty until <see cref="ShowNewQuest"/> is called.</summary>
    public Routine Explode() => Play(AnimateQuestExploding());

    public Routine ShowNewQuest() => Play(AnimateNewQuest(QuestInfo, 0));

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        StopFillSound();
    }

    private Routine Play(IEnumerator animation)
    {
        return lastAnimation = StartRoutine(After(lastAnimation));

        IEnumerator After(Routine? earlier)
        {
            while (earlier is { IsDone: false })
                yield return null;
            Clickable = false;
            yield return animation;
            Clickable = contentGroup.Visible;
        }
    }

    /// <summary>
    /// Input is blocked while this waits, and unblocked in any case at the end. An effect that is not visible does not
    /// advance, so the wait then ends immediately.
    /// </summary>
    private IEnumerator AwaitEffect(Func<QuestReplaceVFX, bool> hasCome)
    {
        InputEventManager.Instance.BlockMouseInput();
        try
        {
            while (!hasCome(ReplaceVfx) && GlobalVisible)
                yield return null;
        }
        finally
        {
            InputEventManager.Instance.UnblockMouseInput();
        }
    }

    private IEnumerator AnimateQuestReplace(QuestModel.QuestInfo quest, int start)
    {
        if (Alpha < 1)
            this.Fade(this, Alpha, 1, UnlockFade);
        yield return AnimateQuestExploding();
        yield return AnimateNewQuest(quest, start);
    }

    private IEnumerator AnimateQuestExploding()
    {
        ShowGlows(false);
        ReplaceVfx.SetCurrentQuestTexture(mainImageMesh.Material!.MainTexture);
        ReplaceVfx.PlayExplodeAnimation();
        yield return AwaitEffect(effect => effect.QuestExploded);
        mainImageHolder.Visible = false;
        backgroundPanel.Visible = false;
        contentGroup.Alpha = 0;
        actionLabel.Visible = false;
        yield return AwaitEffect(effect => effect.ExplosionFadedAway);
    }

    private IEnumerator AnimateNewQuest(QuestModel.QuestInfo? quest, int start)
    {
        if (quest == null)
        {
            ReplaceVfx.Reset();
            ShowLockedQuest();
            yield break;
        }
        var end = quest.Progress;
        ReplaceVfx.SetNewQuestTexture(quest.Settings.Texture);
        ReplaceVfx.PlayShowNewAnimation();
        yield return AwaitEffect(effect => effect.NewQuestShown);
        ReplaceVfx.Reset();
        ShowQuest(quest, start);
        this.Fade(contentGroup, 0, 1, ContentFade);
        yield return DropChest();
        if (start != end)
            yield return AnimateProgressUpdate(quest, start, end);
    }

    private IEnumerator DropChest()
    {
        var rest = rewardGroup.Y;
        rewardGroup.Alpha = 0;
        AudioSystem.PostEvent("UI_QUEST_CHEST_DROP");
        AddAnimation(alpha => rewardGroup.Alpha = alpha, chestAlphaCurve);
        yield return new AnimationRoutine(part => rewardGroup.Y = rest - chestDropYOffset * (1 - part), chestDropCurve);
    }

    private IEnumerator AnimateProgressUpdate(QuestModel.QuestInfo quest, int start, int end)
    {
        ShowGlows(false);
        progressGroup.Visible = true;
        progressGroup.Alpha = 1;
        progressBarBlue.Visible = true;
        progressBarBlue.Alpha = 1;
        progressBarGreen.Visible = false;
        actionLabel.Visible = false;
        isFilling = true;
        AudioSystem.PostEvent("UI_QUEST_BAR_FILL_START");
        yield return new AnimationRoutine(part => ShowProgress(start + (end - start) * part, quest.Goal), progressFillCurve);
        StopFillSound();
        progressBarBlue.Visible = end > 0;
        if (end >= quest.Goal)
            yield return AnimateCompletion();
    }

    private IEnumerator AnimateCompletion()
    {
        AudioSystem.PostEvent("UI_QUEST_COMPLETED");
        this.Fade(progressBarBlue, 1, 0, progressFadeDuration);
        Reveal(progressBarGreen);
        yield return new WaitForSeconds(2 * progressFadeDuration);
        QuestsTabController.PostGlowSounds();
        ShowGlows(true);
        Reveal(glowVfxHolder);
        Reveal(chestGlowVfxHolder);
        this.Fade(progressGroup, 1, 0, progressFadeDuration);
        yield return new WaitForSeconds(progressFadeDuration);
        AudioSystem.PostEvent("UI_QUEST_CLAIM_TEXT_APPEAR");
        Reveal(actionLabel);
        yield return new WaitForSeconds(progressFadeDuration);
    }

    private void Reveal(NComponent part)
    {
        part.Alpha = 0;
        part.Visible = true;
        this.Fade(part, 0, 1, progressFadeDuration);
    }

    /// <summary>This sound is a loop and would continue after the scene has been closed.</summary>
    private void StopFillSound()
    {
        if (isFilling)
            AudioSystem.PostEvent("UI_QUEST_BAR_FILL_STOP");
        isFilling = false;
    }
}
