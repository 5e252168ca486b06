using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

public partial class CreepView
{
    public const string HealthBarTemplatePath = "UIPrefabs/HUD Renderers/HealthBarHudRenderer";

    private const float HealEffectDuration = 1.2f;

    /// <summary>Seen and heard on whoever this unit hits.</summary>
    [Authored] private SceneObject? attackEffect;
    [Authored] private string attackEffectAudioEvent = "";
    [Authored] private float attackEffectDuration = 2;

    private HealthBarHudRenderer? healthBar;

    /// <summary>Made on first need; wizards and previews have none.</summary>
    public HealthBarHudRenderer? HealthBar => healthBar.OrNull() ?? InstantiateHud();

    /// <summary>The spell's view, or its template when the view is gone: both can put the spell's effects on a unit.</summary>
    public static SpellView? GetSpellViewTemplate(Spell spell) =>
        ViewController?.GetSpellView(spell) ?? ViewPool.LoadTemplate<SpellView>(spell);

    /// <summary>The last blow is still to be shown, and the bar to be hidden.</summary>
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

    /// <summary>The bar reads side and level anew.</summary>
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

    /// <summary>A trickle of one point or less, as from decay, is no hit.</summary>
    protected static bool IsHit(HealthChangeEvent change) => change.HealthChange < -NFloat.One;

    protected virtual Vector3 AttackEffectPosition(CreepView attacker) => BodyCenterPosition;

    private HealthBarHudRenderer? InstantiateHud()
    {
        if (!HealthBarHudRenderer.ShouldShowHealthBar(this))
            return null;
        healthBar = GuiUtil.InstantiateNComponent(HealthBarHudRenderer.Root, HealthBarTemplatePath)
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
