using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>Starts a battle that needs no battle server.</summary>
public abstract class OfflineBattleStarter(BattleInitializationData battleData) : BattleStarter(battleData)
{
    /// <summary>The player on the left, the opponent on the right, both as the rules want them.</summary>
    public static BattleInitializationData CreateOfflineBattleInitializationData(
        string battleId, PlayerInitializationData opponent, BattleMechanicsSettings settings, WizardType wizardType)
    {
        var user = BattleStarterUtility.CreateUserPlayerData(wizardType);
        settings.OverrideWhatIsNeededForPlayer(user, CreepOwner.LeftPlayer);
        settings.OverrideWhatIsNeededForPlayer(opponent, CreepOwner.RightPlayer);
        return new BattleInitializationData(battleId, BattleType.SinglePlayer, user, opponent, settings, null, 0, false);
    }
}
