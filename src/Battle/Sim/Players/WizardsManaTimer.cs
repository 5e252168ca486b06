namespace Gloamcraft.Battle;

/// <summary>A player's mana: the current amount, its growth and its cap.</summary>
public sealed partial class WizardsManaTimer
{
    public readonly WizardPlayer Wizard;
    public readonly BattleMechanicsSettings Settings;
    private NFloat manaCapTimer;
    private readonly int maxManaCap;
    private int mana;
    private int maxMana;

    /// <summary>The time in seconds between two increases of the mana cap.</summary>
    public NFloat ManaCapIncrementPeriod { get; set; }

    /// <summary>The time in seconds for one mana point.</summary>
    public NFloat Period { get; set; }

    /// <summary>The completed share of the next mana point.</summary>
    public NFloat Progress { get; set; }

    public WizardsManaTimer(WizardPlayer wizard)
    {
        Wizard = wizard;
        Settings = wizard.Simulator.BattleData.Settings;
        MaxMana = Settings.StartManaCap;
        maxManaCap = Settings.MaxManaCap;
        RecalculateManaGeneration();
        RecalculateManaCapLifetime();
    }

    /// <summary>
    /// Always between 0 and the current cap. Trying to increase it raises the event even when the mana is at the cap.
    /// </summary>
    public int Mana
    {
        get => mana;
        set
        {
            if (value == mana)
                return;
            var before = mana;
            mana = Math.Max(0, Math.Min(value, maxMana));
            if (value > before)
                Wizard.ManaGain.Dispatch();
        }
    }

    /// <summary>The current cap. Lowering it does not change the mana.</summary>
    public int MaxMana
    {
        get => maxMana;
        set
        {
            if (value == maxMana)
                return;
            maxMana = value;
            OnManaCapIncreased();
        }
    }

    /// <summary>The highest cap in this battle.</summary>
    public int ManaCap => maxManaCap;

    /// <summary>The mana minus the costs of scheduled casts. Negative if these cost more than there is.</summary>
    public int AvailableMana => mana - Wizard.ReservedMana;

    public int DisplayedMana => Math.Max(0, Math.Min(AvailableMana, maxMana));

    public NFloat ManaCapIncrementProgress => manaCapTimer / ManaCapIncrementPeriod;

    public void Tick(NFloat dT)
    {
        TickManaCap(dT);
        TickManaGeneration(dT);
    }

    /// <summary>Each increase also draws cards. This continues after the cap has reached its maximum.</summary>
    public void TickManaCap(NFloat dT)
    {
        manaCapTimer += dT;
        if (manaCapTimer < ManaCapIncrementPeriod)
            return;
        manaCapTimer = NFloat.Zero;
        OnManaCapIncrementPassed();
        if (maxMana < maxManaCap)
            MaxMana = maxMana + 1;
    }

    public void TickManaGeneration(NFloat dT)
    {
        if (mana >= maxMana)
        {
            Progress = NFloat.Zero;
            return;
        }
        Progress += dT / Period;
        while (Progress >= NFloat.One)
        {
            Progress -= NFloat.One;
            Mana = mana + 1;
        }
    }

    public void GiveOneMana() => Mana = mana + 1;

    public void ClampMana() => mana = Math.Max(0, Math.Min(mana, maxMana));

    public void ResetManaIncrementProgress() => manaCapTimer = NFloat.Zero;

    public void RecalculateManaGeneration() => Period = Settings.GetManaSettings(maxMana).ManaPerSecondNFloat;

    public void RecalculateManaCapLifetime() => ManaCapIncrementPeriod = Settings.GetManaSettings(maxMana).ManaCapLifetimeNFloat;

    public void OnManaCapIncreased()
    {
        RecalculateManaGeneration();
        RecalculateManaCapLifetime();
        Wizard.OnManaCapIncreased();
    }

    public void OnManaCapIncrementPassed() => Wizard.OnManaCapIncreasePassed();
}
