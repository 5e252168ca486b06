using System.Linq;
using ChestInfo = Gloamcraft.Protocol.ChestInfo;

namespace Gloamcraft.Battle;

public partial class TutorialSettings
{
    /// <summary>Returned instead of the next battle's position when all battles are finished.</summary>
    public const int FinishedAllBattles = -1;

    /// <summary>Returns the battle at a position in the playing order, or null if there is none.</summary>
    public TutorialBattle? GetBattle(int position) =>
        position >= 0 && position < TutorialBattlesOrder.Count ? GetTutorialBattle(TutorialBattlesOrder[position]) : null;

    public TutorialBattle? GetTutorialBattle(int battleId)
    {
        foreach (var battle in TutorialBatles)
        {
            if (battle.Id == battleId)
                return battle;
        }

        return null;
    }

    public int NumberOfTutorialBattles() => TutorialBattlesOrder.Count(id => GetTutorialBattle(id) is { IsRigged: false });
}

public partial class TutorialBattle
{
    public TutorialBattleSettings? BattleSettings =>
        SettingsProvider.DefaultProvider.LoadBattleSettings<TutorialBattleSettings>(BattleName ?? "");

    public string BotNameKey => $"tutorial_level_{Id}_botName";

    /// <summary>The key of the advice shown for this battle.</summary>
    public string AdviceKey => $"tutorial_level_{Id}_advice";

    /// <summary>The card count includes upgrade items, because the chest reveals them like cards.</summary>
    public ChestInfo CreateWinChestInfo(int userLevel, int slot) => TutorialReward.ChestType == ChestType.UndefinedChest
        ? throw new InvalidOperationException("Tried to create undefined chest info!")
        : new ChestInfo
        {
            type = TutorialReward.ChestType,
            level = Math.Max(userLevel, 1),
            slot = slot,
            state = ChestInfo.ChestState.ReadyChest,
            cardCount = TutorialReward.SpellRewards.Sum(cards => cards.NumberOfCards)
                + TutorialReward.RandomCardReward.NumOfRewards
                + TutorialReward.UpgradeCurrencyRewards.Sum(items => items.Amount),
        };
}

public partial class TutorialBattleSettings
{
    /// <summary>The wizard that the player has in a battle with a predefined deck.</summary>
    public const WizardType PlayerWizard = WizardType.Paladin;

    public override void OverrideWhatIsNeededForPlayer(PlayerInitializationData player, CreepOwner side)
    {
        if (player.IsBot)
        {
            player.UserInfo?.AvatarId = botAvatarId;
            return;
        }

        base.OverrideWhatIsNeededForPlayer(player, side);
        if (userCards.Count == 0)
            return;
        player.Wizard = new BattleWizardInfo { WizardType = PlayerWizard };
        player.Wizard.CardsReadonly.AddRange(userCards);
    }
}
