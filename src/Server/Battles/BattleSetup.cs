using System.Globalization;
using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Creates the description of a battle and its sides. It has no rewards until a feature adds them.</summary>
internal static class BattleSetup
{
    private const int Buffer = 250;

    public static BattleInfo Create(Player left, WizardType leftWizard, Player? right, WizardType rightWizard)
    {
        var server = left.Transaction.Server;
        var leftSide = Participant(server, left, leftWizard);
        var rightSide = right != null ? Participant(server, right, rightWizard) : Opponents.For(left, leftSide.wizard!);
        return new BattleInfo
        {
            id = Guid.NewGuid().ToString("N", CultureInfo.InvariantCulture),
            leftPlayer = leftSide,
            rightPlayer = rightSide,
            leftPlayerBonuses = new(),
            rightPlayerBonuses = new(),
            desiredBufferSizeMillis = Buffer,
        };
    }

    public static bool IsUnlocked(Player player, UserWizardInfo wizard) =>
        player.Info.level >= (player.Transaction.Mechanics.WizardMechanicsSettings?.GetWizard(wizard.wizardType)?.UnlockedOnLevel
            ?? 0);

    public static BattleParticipantInfo Participant(GameServer server, Player player, WizardType wizardType)
    {
        var info = (UserInfo)server.Codec.DeepClone(player.Info);
        var chosen = Choose(player, wizardType);
        var wizard = new UserWizardInfo { wizardType = chosen.wizardType };
        // The deck only names cards. Their current levels are in the player's collection.
        wizard.cards.AddRange(chosen.cards.Select(card => player.Card(card.spellType)).OfType<UserCardInfo>()
            .Select(card => (UserCardInfo)server.Codec.DeepClone(card)));
        info.activeWizard = null;
        var participant = new BattleParticipantInfo
        {
            wizard = wizard,
            userInfo = info,
            clanName = info.clanName,
            gameMechanicsVersion = server.MechanicsVersion,
            isVipActive = player.IsVip,
            isFirstWinToday = info.lastWinTimestamp < UnixTime.StartOfDay(player.Now),
            tutorialNumberCompletedBattles = player.State.tutorialsProgress?.numCompletedBattles ?? 0,
        };
        participant.activeQuestIds.AddRange(player.State.questState?.activeQuests.Select(quest => quest.questId) ?? []);
        return participant;
    }

    /// <summary>If the wizard is unknown or still locked, the one of the last battle is used.</summary>
    private static UserWizardInfo Choose(Player player, WizardType type)
    {
        if (player.State.wizards.Find(wizard => wizard.wizardType == type && IsUnlocked(player, wizard)) is { } chosen)
            player.Info.activeWizard = chosen;
        return player.Info.activeWizard!;
    }
}
