namespace Gloamcraft.Battle;

/// <summary>A player's mana: what there is, what it grows to, and when a card can be paid.</summary>
public sealed partial class WizardsManaTimer
{
    public readonly WizardPlayer Wizard;
    public readonly BattleMechanicsSettings Settings;
    private int maxManaCap;
    private int mana;
    private int maxMana;
    public NFloat ManaCapIncrementPeriod { get; set; }

    /// <summary>Seconds for one mana point.</summary>
    public NFloat Period { get; set; }

    /// <summary>The part of the next mana point that is already there.</summary>
    public NFloat Progress { get; set; }

    [Shell]
    public WizardsManaTimer(WizardPlayer wizard)
    {
        Wizard = wizard;
        Settings = wizard.Simulator.BattleData.Settings;
        maxManaCap = Settings.MaxManaCap;
    }

    [Shell]
    public int Mana
    {
        get => mana;
        set => mana = value;
    }

    [Shell]
    public int MaxMana
    {
        get => maxMana;
        set => maxMana = value;
    }

    public int ManaCap => maxManaCap;

    [Shell]
    public int DisplayedMana => mana;

    [Shell]
    public NFloat TimeUntilMana(CardInfo card) => NFloat.Zero;

    [Shell]
    public float ManaAfter(float seconds) => mana;

    [Shell]
    public float ProgressForCard(CardInfo card) => 0;
}
