using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>A battle whose two sides are known from the start: a tutorial battle, or one with manually created data.</summary>
public sealed class TutorialBattleStarter(BattleInitializationData battleData) : OfflineBattleStarter(battleData)
{
    private const int ChestSlot = 2;

    public TutorialBattleStarter(TutorialBattle battle)
        : this(Prepare(battle))
    {
    }

    protected override void OnMatchmakingEntered() => NotifyMatchmakingDone();

    protected override void OnWaitingForOpponentSceneLoaded(WaitingForOpponentPopup popup)
    {
        base.OnWaitingForOpponentSceneLoaded(popup);
        popup.HideAndDisableBackButton();
        if (BattleData.IsTutorial)
            popup.HideAndDisableEstimateGroup();
    }

    private static BattleInitializationData Prepare(TutorialBattle battle)
    {
        var settings = battle.BattleSettings ?? throw new InvalidOperationException($"There is no battle '{battle.BattleName}'.");
        var data = CreateOfflineBattleInitializationData(
            battle.BattleName!, settings.BuildBotPlayerInitializationData(), settings, WizardModel.Instance.ActiveWizardType);
        data.SinglePlayerType = SinglePlayerType.TutorialNormal;
        data.WinGold = battle.TutorialReward.SoftCurrency;
        data.WinRating = battle.TutorialReward.Rating;
        data.WinChestInfo = battle.CreateWinChestInfo(UserModel.Instance.ArenaLevel, ChestSlot);
        return data;
    }
}
