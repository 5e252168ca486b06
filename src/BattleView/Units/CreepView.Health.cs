using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

public partial class CreepView
{
    public const string HealthBarTemplatePath = "UIPrefabs/HUD Renderers/HealthBarHudRenderer";

    private const float HealEffectDuration = 1.2f;

    /// <summary>The effect and its sound are played on the units that this unit hits.</summary>
    [Authored] private SceneObject? attackEffect;
    [Authored] private string attackEffectAudioEvent = "";
    [Authored] private float attackEffectDuration = 2;

    private HealthBarHudRenderer? healthBar;

    /// <summary>Created on first use. Wizards and previews do not have one.</summary>
    public HealthBarHudRenderer? HealthBar => healthBar.OrNull() ?? InstantiateHud();

    /// <summary>
    /// Returns the view of the spell, or its template if the view has ended. Both can create the spell's effects on a unit.
    /// </summary>
    public static SpellView? GetSpellViewTemplate(Spell spell) =>
        ViewController?.GetSpellView(spell) ?? ViewPool.LoadTemplate<SpellView>(spell);

    /// <summary>Shows the last damage and hides the health bar.</summary>
    public void ReadyToDie()
    {
        UpdateHud();
        HandleHealthChanges();
    }

    protected override void EngineDestroy()
    {
        Destroy(healthBar.OrNull()?.SceneObject);
        base.EngineDestroy();
    }

    /// <summary>Creates the health bar, or updates its side and level.</summary>
    protected void InitializeHud()
    {
        if (!healthBar.Alive())
            InstantiateHud();
        else
            healthBar.Data = this;
    }

    protected void UpdateHud()
    {
        try
        {
            HealthBar?.UpdateView();
        }
        catch (Exception error)
        {
            NLog.FatalError("Exception during HealthBar update for: " + this, error);
        }
    }

    protected void HandleHealthChanges()
    {
        if (Creep?.HealthChanges is not { Count: > 0 } changes)
            return;
        for (int i = 0, count = changes.Count; i < count; i++)
        {
            try
            {
                OnHealthChange(changes[i]);
            }
            catch (Exception error)
            {
                NLog.FatalError(error);
            }
        }

        changes.Clear();
    }

    protected virtual void OnHealthChange(HealthChangeEvent change)
    {
        var heals = change.HealthChange > NFloat.Zero;
        if (change.HealthChangeSource is Spell spell)
            ShowSpell(spell, heals);
        else if (heals)
            ShowHealing();
        else if (change.HealthChangeSource is Creep attacker && attacker != Creep)
            ShowAttack(attacker);
        if (IsHit(change))
            AudioSystem.PostEvent(Creep!.Type == UnitType.Wizard ? "CASTLE_HIT" : "MINION_HIT", SceneObject);
    }

    /// <summary>Damage of 1 point or less, for example from decay, does not count as a hit.</summary>
    protected static bool IsHit(HealthChangeEvent change) => change.HealthChange < -NFloat.One;

    protected virtual Vector3 AttackEffectPosition(CreepView attacker) => BodyCenterPosition;

    private HealthBarHudRenderer? InstantiateHud()
    {
        if (!HealthBarHudRenderer.ShouldShowHealthBar(this))
            return null;
        healthBar = GuiUtil.InstantiateNComponent(ShownBattle.Current.HealthBars, HealthBarTemplatePath)
            ?.GetComponent<HealthBarHudRenderer>();
        healthBar?.Data = this;
        return healthBar;
    }

    private void ShowSpell(Spell spell, bool heals)
    {
        if (heals)
            GetSpellViewTemplate(spell)?.ApplyHealingEffect(this);
        else
            GetSpellViewTemplate(spell)?.ApplyDamageEffect(this);
    }

    private void ShowHealing()
    {
        VFXPool.Instance.Show(UnitEffects.Heal, HealEffectDuration, RootPosition);
        AudioSystem.PostEvent("MINION_HEAL", SceneObject);
    }

    private void ShowAttack(Creep attacker)
    {
        if (ViewController?.GetCreepView(attacker) is { } view)
        {
            if (view.attackEffect.Alive())
            {
                var effect = InstantiateViewEffect(view.attackEffect, view.attackEffectDuration, AttackEffectPosition(view));
                effect.Transform.Forward = view.SideForward;
            }

            AudioSystem.PostEvent(view.attackEffectAudioEvent, SceneObject);
        }

        foreach (var spell in attacker.ActiveSpells)
            GetSpellViewTemplate(spell)?.ApplyCreepAttackEffect(this);
    }
}
