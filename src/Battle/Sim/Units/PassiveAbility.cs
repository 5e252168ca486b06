/*
 * Binds a record of spell settings to the wizard who owns the ability. Initialize must run first,
 * because the wizard, the owner and the settings are set there. The hooks are empty, so a subclass
 * overrides just those for the events it reacts to.
 */
namespace Gloamcraft.Battle;

/// <summary>The base of a wizard's passive abilities. It has hooks for battle events, which do nothing here.</summary>
public partial class PassiveAbility : SpellSettingsObject
{
    protected WizardPlayer? wizard;

    public WizardPlayer? Wizard => wizard;

    public void Initialize(WizardPlayer player, SpellSettings record)
    {
        wizard = player;
        // The ability takes the side of its player, so code that compares owners treats it as part
        // of that side.
        Owner = player.Owner;
        Settings = record;
    }

    /// <summary>
    /// Does not call the base method, so a subclass that calls base.OnAct gets no work done by it.
    /// </summary>
    protected override void OnAct(NFloat dT)
    {
    }

    protected virtual void OnCreepDied(Creep creep)
    {
    }

    protected virtual void OnSpawnerPlaced(Spawner spawner)
    {
    }

    protected virtual void OnCreepSpawned(Creep creep)
    {
    }

    protected virtual void OnSpellCasted(CardInfo card)
    {
    }

    protected virtual void Modify(WizardPlayer player)
    {
    }

    protected virtual void OnDamageApplied(BaseBattleObject? damageSource, Creep target, NFloat damage)
    {
    }

    protected virtual void OnDamageCancelled(BaseBattleObject? damageSource, Creep target, NFloat damage)
    {
    }

    protected virtual void OnBasicAttackPerformed(Creep attacker, Creep target, NFloat damage)
    {
    }

    protected virtual void OnBasicAttackRecieved(Creep attacker, Creep target, NFloat damage)
    {
    }

    protected virtual void OnLastHit(Creep creep, NFloat damage)
    {
    }

    /// <summary>
    /// The default modifier is the neutral one, the same that Stat uses after a reset.
    /// </summary>
    public StatModifier ModifySourceDamage(BaseBattleObject? damageSource, Creep target) => default;

    public bool ShouldCancelDamage(BaseBattleObject? damageSource, Creep target, NFloat damage) => false;
}

/// <summary>A passive ability with its own type of settings.</summary>
public abstract partial class PassiveAbility<T> : PassiveAbility where T : SpellSettings
{
    /// <summary>
    /// The cast throws if Initialize was given settings of another type. Before Initialize it can
    /// return null.
    /// </summary>
    public new T? Settings => (T?)base.Settings;
}
