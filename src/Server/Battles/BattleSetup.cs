using System.Globalization;
using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Describes a battle and its sides.</summary>
internal static class BattleSetup
{
    private const int Buffer = 250;

    public static BattleInfo Create(Player left, WizardType leftWizard, Player? right, WizardType rightWizard)
    {
        var server = left.Transaction.Server;
        var leftSide = Participant(server, left, leftWizard);
        var rightSide = right != null ? Participant(server, right, rightWizard) : Bot(server, left);
        return new BattleInfo
        {
            id = Guid.NewGuid().ToString("N", CultureInfo.InvariantCulture),
            leftPlayer = leftSide,
            rightPlayer = rightSide,
            leftPlayerBonuses = Stake(server, left, rightSide.userInfo!.rating),
            rightPlayerBonuses = right == null ? new BattleInfo.BattleBonuses() : Stake(server, right, left.Info.rating),
            desiredBufferSizeMillis = Buffer,
        };
    }

    /// <summary>A practice opponent for a player.</summary>
    public static BattleParticipantInfo? Opponent(Player player) => player.Transaction.Mechanics
        .GetSettings<PracticeSettings>(nameof(PracticeSettings))?.BuildOpponent(player.Info.level, player.Info.experience);

    private static BattleParticipantInfo Bot(GameServer server, Player player)
    {
        var bot = Opponent(player) ?? throw new InvalidOperationException("There are no practice opponents.");
        bot.isBot = true;
        bot.userInfo!.rating = player.Info.rating;
        bot.userInfo.arenaLevel = player.Info.arenaLevel;
        bot.gameMechanicsVersion = server.MechanicsVersion;
        return bot;
    }

    private static BattleParticipantInfo Participant(GameServer server, Player player, WizardType wizardType)
    {
        var info = (UserInfo)server.Codec.DeepClone(player.Info);
        var chosen = player.State.wizards.Find(wizard => wizard.wizardType == wizardType) ?? player.Info.activeWizard ?? new UserWizardInfo();
        var wizard = new UserWizardInfo { wizardType = chosen.wizardType };
        // The deck names cards; how good they are stands with the cards that the player owns.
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
            isFirstWinToday = info.lastWinTimestamp < Moments.StartOfDay(player.Now),
            tutorialNumberCompletedBattles = player.State.tutorialsProgress?.numCompletedBattles ?? 0,
        };
        participant.activeQuestIds.AddRange(player.State.questState?.activeQuests.Select(quest => quest.questId) ?? []);
        return participant;
    }

    private static BattleInfo.BattleBonuses Stake(GameServer server, Player player, int opponentRating)
    {
        var rules = server.Mechanics.MatchMakingSettings ?? new Battle.MatchMakingSettings();
        double divider = rules.eloDivider > 0 ? rules.eloDivider : 400;
        double chance = 1 / (1 + Math.Pow(10, (opponentRating - player.Info.rating) / divider));
        int gain = Math.Max(1, (int)Math.Round(rules.eloK * (1 - chance)));
        int loss = -(int)Math.Round(rules.eloK * chance / Math.Max(1, rules.loosingDivider));
        return new BattleInfo.BattleBonuses
        {
            winRatingChange = gain,
            loseRatingChange = loss,
            winRatingChangeOvertime = Overtime(gain, rules.overtimeRatingModifierWinner),
            loseRatingChangeOvertime = Overtime(loss, rules.overtimeRatingModifierLooser),
            winGold = server.Mechanics.ArenaSettings?.GetrArenaInfo(player.Info.arenaLevel)?.WinGold ?? 0,
            winChest = NextChest(server, player),
        };
    }

    private static int Overtime(int change, float modifier) => modifier == 0 ? change : (int)Math.Round(change * modifier);

    /// <summary>Chests come in a fixed order, as long as there is room for them.</summary>
    private static ChestInfo? NextChest(GameServer server, Player player)
    {
        if (server.Mechanics.ChestSettings is not { chestTypeSequence.Count: > 0 } rules || player.State.chests.Count >= rules.ChestSlots)
            return null;
        string name = rules.chestTypeSequence[(player.Info.userStats?.battlesWon ?? 0) % rules.chestTypeSequence.Count];
        return Enum.TryParse<ChestType>(name, out var type) ? new ChestInfo
        {
            type = type,
            level = player.Info.level,
            state = ChestInfo.ChestState.ClosedChest,
            slot = Enumerable.Range(0, rules.ChestSlots).First(slot => player.State.chests.TrueForAll(chest => chest.slot != slot)),
        } : null;
    }
}
