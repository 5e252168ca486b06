using System.Collections;
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>
/// Runs after the menu has been loaded: it shows the rewards of the last battle and starts the tutorials that are due.
/// </summary>
public sealed partial class MainScreenController
{
    private const float PauseBeforeName = 0.8f;
    private const float PauseBetweenRewards = 0.35f;

    /// <summary>At first, the picture of the previous screen still covers the menu.</summary>
    private const float PauseBeforeRewards = 0.5f;

    private const float SecondsBetweenGlows = 5;

    [Authored(Required = true)] public TutorialController EditNameTutorial;
    [Authored(Required = true)] public TutorialController OpenChestTutorial1;
    [Authored(Required = true)] public TutorialController FullChestSlotTutorial;
    [Authored(Required = true)] public TutorialController LastChestSlotTutorial;
    [Authored(Required = true)] public TutorialController UpgradeCardIntroTutorial;
    [Authored(Required = true)] public TutorialController QuestIntroductionTutorial;
    [Authored(Required = true)] public TutorialController QuestClaimTutorial;
    [Authored(Required = true)] private RateThisAppController rateThisAppController;

    private bool isVictoryPointFlying;

    /// <summary>True if the main screen is visible and the player is not doing anything else.</summary>
    public static bool CanShowHint =>
        PopupManager.Instance is { IsAnyPopupOpened: false } && !PopupScheduler.Instance.HasScheduledPopups
        && MainMenuController.IsOnMainScreen && !HintController.Instance.TopHint.Alive()
        && BattleModel.Instance is { IsActiveBattle: false, IsWaitingForBattle: false }
        && !FreeGiftModel.Instance.IsClaiming && !VictoryChestModel.Instance.IsClaiming;

    private Vector3 FightButtonCentre => FightButton.PivotPosition(0.5f, 0.5f);

    public IEnumerator MainScreenEnteredFlow(BattleEndArgs? lastBattle)
    {
        yield return null;
        if (EditNameTutorial.TutorialReady)
        {
            yield return new WaitForSeconds(PauseBeforeName);
            yield return EditNameTutorial.StartTutorialAndWaitComplete();
        }
        Routine? ratingReward = null;
        if (lastBattle == null)
        {
            for (var news = MissedBattleEnd.Tell(); news.Alive();)
                yield return null;
        }
        else
        {
            yield return new WaitForSeconds(PauseBeforeRewards);
            ratingReward = StartRoutine(AfterBattleRatingReward(lastBattle));
            yield return new WaitForSeconds(PauseBetweenRewards);
            if (lastBattle.GotGuildChestPoint)
                FlyingCurrency.ThrowGuildVictoryPoint(FightButtonCentre, 1);
            AwardVictoryPoint(lastBattle);
        }
        UpdatePopupScheduler();
        SafeSubscribe(BattleModel.Instance, BattleModel.GameStateChanged, UpdatePopupScheduler);
        yield return OpenChestTutorial1.StartTutorialAndWaitComplete();
        rateThisAppController.TryShowPopup();
        ActionFlag.Release();
        if (lastBattle is { GoesOn: true })
        {
            yield return ratingReward;
            // Popups for a new arena or level are shown first.
            while (PopupScheduler.Instance.HasScheduledPopups || PopupManager.Instance.IsAnyPopupOpened)
                yield return null;
            if (CanShowHint && lastBattle.IsPractice)
                Begin(BattleModel.Instance.StartPracticeBattle);
            else if (CanShowHint)
                Fight();
        }
        yield return FullChestSlotTutorial.StartTutorialAndWaitComplete();
        yield return LastChestSlotTutorial.StartTutorialAndWaitComplete();
        yield return UpgradeCardIntroTutorial.StartTutorialAndWaitComplete();
        yield return QuestIntroductionTutorial.StartTutorialAndWaitComplete();
        yield return ShowQuestProgress(ratingReward);
        yield return QuestClaimTutorial.StartTutorialAndWaitComplete();
        yield return HighlightFightButton();
    }

    public IEnumerator AfterBattleRatingReward(BattleEndArgs battle)
    {
        var user = UserModel.Instance;
        var change = battle.RealRatingDiff;
        if (change == 0)
            yield break;
        var oldArena = user.ArenaLevel;
        user.AddRatingOnClient(change);
        var newArena = user.ArenaLevel;
        UserInfo.Refresh();
        if (change > 0)
        {
            var hasArrived = false;
            FlyingCurrency.ThrowRating(FightButtonCentre, change, () => hasArrived = true);
            while (!hasArrived)
                yield return null;
            yield return new WaitForSeconds(PauseBetweenRewards);
        }
        if (newArena != oldArena)
            PopupScheduler.Instance.ScheduleShowing(() => ArenaInfoPopup.Show(oldArena, newArena));
    }

    /// <summary>Popups must not open during the search for a battle, which the player can start at any time.</summary>
    private static void UpdatePopupScheduler() => PopupScheduler.Instance.TogglePopupShowing(!BattleModel.Instance.OwnsScreen);

    /// <summary>Opens the screen from which the battle was started.</summary>
    /// <param name="battle">Null if the player has left a replay before its end.</param>
    private static void Reopen(BattleInitializationData data, BattleEndArgs? battle)
    {
        if (battle is { GoesOn: true })
            return;
        if (data.IsPractice)
        {
            EditDeckController.Show(data.GetPlayerData(CreepOwner.LeftPlayer)!.WizardType);
        }
        else if (data.IsReplay)
        {
            UserDetailsPopup.Show(UserModel.Instance.UserInfo, GuildsModel.Instance.UserGuildEffort, scrollToReplays: true);
        }
        else if (data.IsLiveEventBattle)
        {
            // A victory that came too early to count must not be shown as a new win.
            LiveEventScreen.ShowAfterBattle(battle is { IsLiveEvent: true } ? battle : null);
        }
        // The friend's profile opens for both players, so that the next challenge is only one click away.
        else if (data.GameType == Protocol.BattleType.Challenge
            && battle != null && FriendsModel.Instance.GetFriend(battle.OpponentUserInfo.UserId) is { } friend)
        {
            UserDetailsPopup.Show(friend, null, scrollToReplays: false);
        }
    }

    /// <param name="ratingReward">
    /// The animation of the trophies. It may end with a popup for a new arena, which must not open below the hint.
    /// </param>
    private static IEnumerator ShowQuestProgress(Routine? ratingReward)
    {
        if (Game.Settings.QuestSettings is not { Enabled: true }
            || !TutorialsModel.Instance.IsTutorialFinished(TutorialType.QuestClaim))
        {
            yield break;
        }
        var progress = QuestModel.Instance.UpdateBattleProgressAfterBattle();
        if (progress.Count == 0)
            yield break;
        yield return ratingReward;
        while (!CanShowHint)
            yield return null;
        var button = ApplicationNavigationController.Instance!.QuestButton!;
        QuestProgressHint.Show(progress, NComponentPositioningHelper.ToRootSpace(button, NComponentPosition.CenterRight));
    }

    private void ComeBackFromBattle()
    {
        var battles = BattleModel.Instance;
        if (battles.LastBattleData is { } data)
            Reopen(data, battles.LastBattleInfo);
        if (battles.LastBattleInfo is { IsGuildChallenge: true })
            MainMenuController.Instance!.NavigateToGuilds();
        ActionFlag.TryAcquireMutex();
        StartRoutine(MainScreenEnteredFlow(battles.LastBattleInfo));
        battles.ForgetLastBattle();
    }

    private void AwardVictoryPoint(BattleEndArgs battle)
    {
        var chest = VictoryChestModel.Instance;
        if (!battle.UserIsWinner || !chest.CanAddVictoryPoints)
            return;
        if (battle.IsTutorial)
        {
            chest.AddVictoryPoints(1);
        }
        else if (battle.IsMultiplayer || battle.IsLiveEvent)
        {
            isVictoryPointFlying = true;
            FlyingCurrency.ThrowBattleVictoryPoint(
                FightButtonCentre, VictoryChestController.VictoryPointIcon, 1, ReceiveVictoryPoint);
        }
    }

    private void ReceiveVictoryPoint()
    {
        isVictoryPointFlying = false;
        VictoryChestModel.Instance.AddVictoryPoints(1);
    }

    /// <summary>Waits until a new player has opened a chest, and then highlights the battle button repeatedly.</summary>
    private IEnumerator HighlightFightButton()
    {
        if (IsTutorialFinished)
            yield break;
        var chests = ChestModel.Instance.NumberOfChests;
        while (chests > 0 && ChestModel.Instance.NumberOfChests >= chests)
            yield return null;
        Repeat(SecondsBetweenGlows, () => FightButton.GlowIfEnabled(0, CurrencyType.UndefinedCurrency));
    }
}
