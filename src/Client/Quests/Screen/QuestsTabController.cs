using System.Collections;
using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>The page with the three quest slots. It informs the model when the player has seen the quests.</summary>
public sealed partial class QuestsTabController : UITab
{
    private const float ShowDelay = 0.1f;

    /// <summary>The page width for which the cells are designed.</summary>
    private static readonly Dimension FullWidth = new(1250);

    [Authored(Required = true)] private NList questsList;
    [Authored(Required = true)] private NLabel newQuestInLabel;

    /// <summary>
    /// The first quests arrive in groups and not at fixed times. This label explains that while a slot is empty.
    /// </summary>
    [Authored(Required = true)] private NComponent emptySlotsLabel;
    [Authored] private Color32 remainingTimeColor;

    /// <summary>Hide what is behind the semi-transparent letters of empty slots.</summary>
    [Authored(Required = true)] private List<NComponent> letters = [];

    /// <summary>The cells are centred in the space above this height.</summary>
    [Authored] private Dimension footHeight;

    private ITimerInfo? showTimer;
    private bool isShown;
    private long shownCountdown;

    /// <summary>
    /// True from the click until the reveal has been closed. Quests that arrive during this time are not marked as seen.
    /// </summary>
    private bool isClaiming;

    public IEnumerable<QuestProgressRenderer> Cells => questsList.Renderers.Cast<QuestProgressRenderer>();

    private static QuestModel Quests => QuestModel.Instance;

    /// <summary>
    /// The time in seconds until the next quests, rounded down to whole minutes if more than an hour is left, as in the
    /// label.
    /// </summary>
    private static long Countdown
    {
        get
        {
            var left = (long)Game.Clock.GetTimeTo(Quests.NextRegenTimestamp) / 1000;
            return left > TimeUtils.SecondsInHour ? left - left % 60 : left;
        }
    }

    public QuestProgressRenderer? GetQuestRenderer(QuestModel.QuestInfo? questInfo)
    {
        if (questInfo != null)
            return Cells.FirstOrDefault(cell => cell.QuestInfo?.Id == questInfo.Id);
        EngineLog.Error("Failed to find quest renderer because quest info is null");
        return null;
    }

    public override void Selected()
    {
        showTimer?.Terminate(false);
        if (MainMenuController.IsOnLeaderbordScreen)
            showTimer = InvokeAfterSeconds(ShowDelay, OnTabShown);
    }

    internal static void PostGlowSounds()
    {
        AudioSystem.PostEvent("UI_QUEST_CHEST_GLOW_START");
        AudioSystem.PostEvent("UI_QUEST_COMPLETE_GLOW_START");
    }

    protected override void OnInitialize()
    {
        SafeSubscribe(Quests, QuestModel.ModelUpdated, RefreshData);
        SafeSubscribe(Ticker.Instance, Ticker.TickEvent, OnTick);
        SafeSubscribe(TabController!.MyComponent, UITabsController.TabChanged, OnViewChanged);
        SafeSubscribe(MainMenuController.Instance!, MainMenuController.OnScreenChanged, OnViewChanged);
        SafeSubscribe(questsList, NBaseList.ItemRendererPressed, OnQuestPress);
        SafeSubscribe(questsList, MouseEvents.OnClick, OnListClick);
        SetUpRefreshButton();
        RefreshData();
        foreach (var cell in Cells)
            cell.Init();
    }

    protected override void SizeChanged()
    {
        base.SizeChanged();
        if (questsList.Parent is not { } board || Width <= 0)
            return;
        var room = Height - footHeight;
        var scale = MathF.Min(Width / FullWidth, room / board.Height);
        board.Transform.LocalScale = Vector3.One * scale;
        board.MoveTo((Width - board.Width * scale) / 2, (room - board.Height * scale) / 2);
    }

    private void RefreshData()
    {
        StopRefreshMode();
        UpdateNewQuestInLabel();
        questsList.DataProvider = Quests.QuestsBySlots;
        emptySlotsLabel.Visible = !Quests.RiggingComplete && !newQuestInLabel.Visible && Quests.QuestsBySlots.Contains(null);
        UpdateRefreshButton();
        if (isShown && !isClaiming)
            MarkQuestsAsSeen();
    }

    private void OnTick()
    {
        if (!isShown)
            return;
        if (newQuestInLabel.Visible && shownCountdown != Countdown)
            UpdateNewQuestInLabel();
        if (!isRefreshAllowed && (long)Quests.NextRerollTimestamp < Game.Clock.CurrentTime)
            UpdateRefreshButton();
    }

    private void UpdateNewQuestInLabel()
    {
        shownCountdown = Countdown;
        newQuestInLabel.Visible = (long)Game.Clock.CurrentTime < Quests.NextRegenTimestamp;
        if (newQuestInLabel.Visible)
        {
            newQuestInLabel.Label!.Text =
                LabelZL.GetLocalizedTextWithClock("quest_new_coming_in", Quests.NextRegenTimestamp, remainingTimeColor);
            // Without a quest there is no button next to the label, so the text is centred.
            newQuestInLabel.Label.pivot = Quests.ActiveQuests.Count > 0 ? Pivot.Left : Pivot.Center;
        }
        for (var i = 0; i < letters.Count; i++)
            letters[i].Visible = i < Quests.QuestsBySlots.Count && Quests.QuestsBySlots[i] == null;
    }

    private void OnViewChanged()
    {
        if (IsSelected && MainMenuController.IsOnLeaderbordScreen)
            Selected();
        else
            OnTabHidden();
    }

    private void OnTabShown()
    {
        if (isShown)
            return;
        isShown = true;
        if (Quests.ActiveQuests.Exists(quest => quest is { IsCompleted: true, Seen: true }))
            PostGlowSounds();
        UpdateNewQuestInLabel();
        UpdateRefreshButton();
        if (!isClaiming)
            MarkQuestsAsSeen();
    }

    private void OnTabHidden()
    {
        showTimer?.Terminate(false);
        isShown = false;
        StopRefreshMode();
        UpdateRefreshButton();
    }

    private void MarkQuestsAsSeen(QuestProgressRenderer? except = null)
    {
        foreach (var cell in Cells.Where(cell => cell != except))
            cell.MarkAsSeen();
        Quests.NotifyQuestsSeen();
    }

    private void OnQuestPress(EventArgs args)
    {
        if (Quests.GetQuestOnSlot(((NBaseList.ItemRendererEventArgs)args).Index) is { } quest)
        {
            AudioSystem.PostEvent(
                questRefreshMode ? "UI_QUEST_REFRESH_PRESS" : quest.IsCompleted ? "UI_QUEST_CLAIM_PRESS" : "UI_QUEST_PRESS");
        }
    }

    private void OnListClick(EventArgs args)
    {
        if (!args.GetFirstInPropagationChain<QuestProgressRenderer>(out var cell, found => found.Clickable)
            || cell.QuestInfo is not { } quest || isClaiming)
        {
            StopRefreshMode();
        }
        else if (questRefreshMode)
        {
            Reroll(quest);
        }
        else if (quest.IsCompleted)
        {
            StartRoutine(ClaimQuest(cell, quest));
        }
        else
        {
            AudioSystem.PostEvent("UI_QUEST_RELEASE");
            cell.ShowCompleteToClaimHint();
        }
    }

    private IEnumerator ClaimQuest(QuestProgressRenderer cell, QuestModel.QuestInfo quest)
    {
        AudioSystem.PostEvent("UI_QUEST_CLAIM_RELEASE");
        isClaiming = true;
        for (var explosion = cell.Explode(); !explosion.IsDone;)
            yield return null;
        var isOver = false;
        var chest = ClaimChestPopup.Show(
            $"Chests/QuestChest_{quest.Settings.Difficulty}", releaseMutex: true, popHeader: true, null);
        // The scope is passed from the chest popup to the reveal popup, so this runs when the last of them has closed.
        MenuScope.Of(chest).OnRelease(() => isOver = true);
        Quests.ClaimQuest(quest, rewards => ShowOutcome(chest.OrNull(), rewards));
        while (!isOver)
            yield return null;
        isClaiming = false;
        cell.ShowNewQuest();
        MarkQuestsAsSeen(except: cell);
    }

    private static void ShowOutcome(ClaimChestPopup? chest, List<Reward>? rewards)
    {
        if (rewards != null)
            chest?.ShowRewards(rewards);
        else
            chest?.ShowFailure();
    }
}
