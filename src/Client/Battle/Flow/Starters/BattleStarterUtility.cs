using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>Makes the sides of a battle out of the client's own records.</summary>
public static class BattleStarterUtility
{
    /// <summary>The rules of every battle but the tutorial's.</summary>
    public static BattleMechanicsSettings OnlineSettings => SettingsProvider.DefaultProvider.OnlineBattleSettings
        ?? throw new InvalidOperationException("There are no rules of battle.");

    public static PlayerInitializationData CreateUserPlayerData(WizardType wizardType) => new()
    {
        UserInfo = UserModel.Instance.UserInfo,
        Wizard = WizardModel.Instance.GetWizard(wizardType),
        PlayerType = WizardPlayerType.HumanLocal,
    };

    /// <summary>A side as the servers describe it.</summary>
    public static PlayerInitializationData CreatePlayerData(BattleParticipantInfo participant) => new(
        participant, OnlineSettings, LoginModel.Instance.UserId, participant.wizard is { } wizard ? new WizardInfo(wizard) : null,
        new UserInfo(participant.userInfo ?? new Protocol.UserInfo()));

    /// <summary>What the waiting screen can show of a battle that is not made yet.</summary>
    public static BattleInitializationData CreateWaitingData(
        BattleType type, WizardType wizardType, PlayerInitializationData? opponent = null) =>
        new("", type, CreateUserPlayerData(wizardType), opponent, OnlineSettings, null, 0, false);

    public static bool IsUser(this PlayerInitializationData? side) => side?.UserInfo?.UserId == UserModel.Instance.UserId;
}
