using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>Starts a battle that does not need a battle server.</summary>
public abstract class OfflineBattleStarter(BattleInitializationData battleData) : BattleStarter(battleData)
{
    /// <summary>Places the player on the left and the opponent on the right, and applies the rules to both.</summary>
    public static BattleInitializationData CreateOfflineBattleInitializationData(
        string battleId, PlayerInitializationData opponent, BattleMechanicsSettings settings, WizardType wizardType)
    {
        var user = BattleStarterUtility.CreateUserPlayerData(wizardType);
        settings.OverrideWhatIsNeededForPlayer(user, CreepOwner.LeftPlayer);
        settings.OverrideWhatIsNeededForPlayer(opponent, CreepOwner.RightPlayer);
        return new BattleInitializationData(battleId, BattleType.SinglePlayer, user, opponent, settings, null, 0, false);
    }
}
