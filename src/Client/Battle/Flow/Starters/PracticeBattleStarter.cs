using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>A practice battle against a bot with the deck that is being edited. The game world server suggests the bot.</summary>
public sealed class PracticeBattleStarter()
    : OfflineBattleStarter(BattleStarterUtility.CreateWaitingData(BattleType.SinglePlayer, Wizard))
{
    /// <summary>If the deck editor has not been opened yet, the active wizard is used.</summary>
    private static WizardType Wizard => DeckEditingModel.Instance.ActiveWizard is var edited and not WizardType.UndefinedWizard
        ? edited
        : WizardModel.Instance.ActiveWizardType;

    private static bool IsRigged => ClientSettingsProvider.PracticeSettings is { RiggedPracticeOpponent: true };

    protected override void OnWaitingForOpponentSceneLoaded(WaitingForOpponentPopup popup)
    {
        base.OnWaitingForOpponentSceneLoaded(popup);
        MainThreadInvoker.InvokeAfterFrames(2, AskForOpponent);
    }

    protected override void OnBattleStarting()
    {
        base.OnBattleStarting();
        AnalyticsZlTracker.PracticeBattleStart(BattleData, BattleData.LeftPlayer!, false);
        AnalyticsZlTracker.PracticeBattleStart(BattleData, BattleData.RightPlayer!, true);
    }

    protected override void OnBattleFinished(BattleEndArgs result) =>
        AnalyticsZlTracker.PracticeBattleEnd(BattleData, result.Winner, result.Simulator!.CurrentGameTimeMilliseconds);

    private static BattleParticipantInfo? ChooseOpponent(BattleParticipantInfo? proposed)
    {
        if (IsRigged || proposed is not { wizard: not null, userInfo: not null })
        {
            var user = UserModel.Instance.UserInfo;
            var own = ClientSettingsProvider.PracticeSettings?.BuildOpponent(user.Level, user.Experience);
            own?.userInfo!.arenaLevel = user.ArenaLevel;
            return own;
        }
        proposed.userInfo.name = NLocalization.Get("bot_opponent_name");
        return proposed;
    }

    private static PlayerInitializationData CreateBot(BattleParticipantInfo opponent)
    {
        var mechanics = SettingsProvider.DefaultProvider;
        var bot = BattleStarterUtility.CreatePlayerData(opponent);
        bot.PlayerType = WizardPlayerType.Ai;
        bot.AiBrain = IsRigged
            ? mechanics.GetBrainByDifficulty(AIDifficulty.HardDifficulty)
            : mechanics.GetBrainByOpponentLevel(
                UserModel.Instance.ArenaLevel, BotDifficulty.RegularDifficulty, MetaDeckType.UndefinedDeckType);
        return bot;
    }

    private void AskForOpponent()
    {
        if (!IsSearching)
            return;
        var request = new GetApprenticeRequest { wizardType = Wizard };
        request.allowedWizards.Add(SettingsProvider.DefaultProvider.WizardMechanicsSettings!.AllWizards.GetRandom());
        Handlers.GetApprentice.Ask(request, OnOpponent);
    }

    private void OnOpponent(GetApprenticeResponse response)
    {
        if (IsDone)
            return;
        if (ChooseOpponent(response.opponent) is not { } opponent)
        {
            Toaster.ToastLocalized("toast_matchmaking_server_not_available");
            Kill();
            return;
        }
        // The id seeds the battle's random generator, so each practice battle gets a new one.
        BattleData = CreateOfflineBattleInitializationData(
            Guid.NewGuid().ToString(), CreateBot(opponent), BattleStarterUtility.OnlineSettings, Wizard);
        BattleData.SinglePlayerType = SinglePlayerType.Practice;
        NotifyMatchmakingDone();
    }
}
