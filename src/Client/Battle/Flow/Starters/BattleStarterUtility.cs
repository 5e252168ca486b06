using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>Creates the sides of a battle from the client's own data.</summary>
public static class BattleStarterUtility
{
    /// <summary>The rules of all battles except tutorial battles.</summary>
    public static BattleMechanicsSettings OnlineSettings => SettingsProvider.DefaultProvider.OnlineBattleSettings
        ?? throw new InvalidOperationException("There are no rules of battle.");

    public static PlayerInitializationData CreateUserPlayerData(WizardType wizardType) => new()
    {
        UserInfo = UserModel.Instance.UserInfo,
        Wizard = WizardModel.Instance.GetWizard(wizardType),
        PlayerType = WizardPlayerType.HumanLocal,
    };

    /// <summary>Creates a side from the server's description.</summary>
    public static PlayerInitializationData CreatePlayerData(BattleParticipantInfo participant) => new(
        participant, OnlineSettings, LoginModel.Instance.UserId, participant.wizard is { } wizard ? new WizardInfo(wizard) : null,
        new UserInfo(participant.userInfo ?? new Protocol.UserInfo()));

    /// <summary>The data that the waiting screen can show before the battle is complete.</summary>
    public static BattleInitializationData CreateWaitingData(
        BattleType type, WizardType wizardType, PlayerInitializationData? opponent = null) =>
        new("", type, CreateUserPlayerData(wizardType), opponent, OnlineSettings, null, 0, false);

    public static bool IsUser(this PlayerInitializationData? side) => side?.UserInfo?.UserId == UserModel.Instance.UserId;
}
