using System.Linq;
using ChestInfo = Gloamcraft.Protocol.ChestInfo;

namespace Gloamcraft.Battle;

public partial class TutorialSettings
{
    /// <summary>In place of the next battle's number, when none is left.</summary>
    public const int FinishedAllBattles = -1;

    /// <summary>By its place in the order of play. None outside that, or where the order names no battle.</summary>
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

    /// <summary>What to mind in this battle.</summary>
    public string AdviceKey => $"tutorial_level_{Id}_advice";

    /// <summary>Upgrade items count as cards: they are turned over like them.</summary>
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
    /// <summary>Who comes with the battle's own deck.</summary>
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
