using System.IO;

namespace Gloamcraft.Battle;

public enum BattlegroundLayoutEnum
{
    Intro = 0,
    Tutorial01 = 1,
    Tutorial02 = 2,
    Tutorial03 = 3,
}

public enum BattlegroundMapEnum
{
    Forest = 0,
    Terrace = 1,
    MountainHall = 2,
    Desert = 3,
}

public partial class BattleMechanicsSettings
{
    /// <summary>The record from which this one inherits, or null.</summary>
    public BattleMechanicsSettings? BaseSettings
    {
        get => string.IsNullOrWhiteSpace(baseSettings)
            ? null
            : SettingsProvider.DefaultProvider.LoadBattleSettings<BattleMechanicsSettings>(baseSettings);
        set => baseSettings = Path.GetFileNameWithoutExtension(value?.OriginalPath);
    }

    public bool HasBaseSettings => BaseSettings != null;

    public T GetAppropriateValue<T>(bool isOverridden, T baseValue, T ownValue) =>
        isOverridden || !HasBaseSettings ? ownValue : baseValue;

    // These are chosen before a battle begins, so they need not use the random generator that peers share.

    public virtual string GetRandomBattleground() => EnumUtil.GetValues<BattlegroundLayoutEnum>().GetRandom().ToString();

    public virtual string GetRandomBattlegroundBottom() => EnumUtil.GetValues<BattlegroundMapEnum>().GetRandom().ToString();

    /// <summary>
    /// Applies the values of a human player to either side. A bot gets its own values later, when its side is created.
    /// </summary>
    public virtual void OverrideWhatIsNeededForPlayer(PlayerInitializationData player, CreepOwner side)
    {
        player.CardsInHand = cardsInHandPlayer;
        player.StartCardsInHand = StartCardsInHand;
        if (OverrideCastleHp)
            player.WizardHealth = WizardHP;
        player.EnabledShuffling = DeckShuffleEnabled;
    }
}
