using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>What the starter of a tutorial battle needs of its records.</summary>
public static class TutorialBattleExtensions
{
    extension(TutorialBattle battle)
    {
        public TutorialBattleSettings? BattleSettings =>
            SettingsProvider.DefaultProvider.LoadBattleSettings<TutorialBattleSettings>(battle.BattleName ?? "");

        /// <summary>The chest that the end of the battle shows.</summary>
        [Shell]
        public ChestInfo CreateWinChestInfo(int userLevel, int slot) => new()
        {
            type = battle.TutorialReward.ChestType, level = Math.Max(userLevel, 1), slot = slot, state = ChestInfo.ChestState.ReadyChest,
        };
    }

    [Shell]
    public static PlayerInitializationData BuildBotPlayerInitializationData(this TutorialBattleSettings settings) => new()
    {
        UserInfo = UserInfo.NullUser, Wizard = new BattleWizardInfo(), PlayerType = WizardPlayerType.Ai, AiBrain = settings.Brain,
    };
}
