namespace Gloamcraft.Battle;

/// <summary>The rules of one kind of battle.</summary>
public partial class BattleMechanicsSettings : SerializableSettings
{
    public string? baseSettings;
    public BrainMechanicsSettings? Brain;
    public SingleMapLayoutSettings? MapSettings;
    public int cardsInHandPlayer;
    public int cardsInHandAi;
    public float aiWizardHP;
    public float wizardHP = 100;
    public int StartCardsInHand = 4;
    public int NextCardsStart = 1;
    public NFloat NextCardIncrementDuration = 50f;
    [NotStreamed] public List<ManaSettings> ManaSettings = new();
    public bool DeckShuffleEnabled = true;
    public bool DeckShuffleEnabledAI = true;
    public bool OverrideCastleHp;
    public BattleWinningConditionSettings WinningConditions = new();

    public NFloat WizardHP
    {
        get => wizardHP;
        set => wizardHP = (float)value;
    }

    public NFloat AIWizardHP
    {
        get => aiWizardHP;
        set => aiWizardHP = (float)value;
    }

    public int CardsInHandPlayer
    {
        get => cardsInHandPlayer;
        set => cardsInHandPlayer = value;
    }

    public int CardsInHandAI
    {
        get => cardsInHandAi;
        set => cardsInHandAi = value;
    }

    public int StartManaCap => ManaSettings.Count == 0 ? 2 : ManaSettings[0].ManaCap;
    public int MaxManaCap => ManaSettings.Count == 0 ? 12 : ManaSettings[^1].ManaCap;

    /// <summary>The mana settings for a mana cap, or the last ones when there is no match.</summary>
    public ManaSettings GetManaSettings(int cap)
    {
        for (var i = 0; i < ManaSettings.Count; i++)
        {
            if (ManaSettings[i].ManaCap == cap)
                return ManaSettings[i];
        }

        return ManaSettings[^1];
    }

    public List<WinningCondition> GenerateWinningConditions(BattleSimulator simulator) =>
        WinningConditions.GenerateWinningConditions(simulator);
}

public partial class OnlineMechanicsSettings : BattleMechanicsSettings;

/// <summary>The mana settings of one phase of a battle.</summary>
public class ManaSettings
{
    public int ManaCap;

    /// <summary>Despite its name, the number of seconds per mana point.</summary>
    public float ManaPerSecond;

    public float ManaCapLifetime;
    public NFloat ManaPerSecondNFloat => ManaPerSecond;
    public NFloat ManaCapLifetimeNFloat => ManaCapLifetime;
}

[ShouldBeSerializedForBattleValidator]
public partial class BattleWinningConditionSettings
{
    /// <summary>The left wizard is checked first, so the right player wins when both wizards die in the same tick.</summary>
    public List<WinningCondition> GenerateWinningConditions(BattleSimulator simulator) =>
    [
        new WizardHealthWinningCondition(CreepOwner.LeftPlayer, simulator),
        new WizardHealthWinningCondition(CreepOwner.RightPlayer, simulator),
    ];
}
