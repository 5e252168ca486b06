namespace Gloamcraft.Battle;

/// <summary>The settings of a spell that moves from creep to creep.</summary>
public partial class HostHoppingSpellSettings : SpellSettings
{
    public bool shouldRefreshDurationWhenTargetDies;

    /// <summary>The maximum time between two creeps, in seconds.</summary>
    public float outOfBodyDuration;

    /// <summary>A value below 1 means no limit.</summary>
    public int maxNumberOfVictims;

    public bool startFromWizard;
    public float fromWizardSpeed = 10;

    public bool ShouldRefreshDurationWhenTargetDies => shouldRefreshDurationWhenTargetDies;
    public NFloat OutOfBodyDuration => outOfBodyDuration;
    public int MaxNumberOfVictims => maxNumberOfVictims;
    public bool StartFromWizard => startFromWizard;
    public NFloat FromWizardSpeed => fromWizardSpeed;

    protected override Spell? InstantiateSpell() => new HostHoppingSpell();
}
