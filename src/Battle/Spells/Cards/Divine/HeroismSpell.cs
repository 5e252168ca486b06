namespace Gloamcraft.Battle;

/// <summary>The target becomes stronger for each creep that is near it at the time of the cast.</summary>
public partial class HeroismSpell : Spell<HeroismSpellSettings>
{
    public NFloat AttackIncrease => (stack + 1) * Settings.AttackIncrease;

    public NFloat HealthIncrease => (stack + 1) * Settings.HealthIncrease;

    protected override void OnFirstAct()
    {
        base.OnFirstAct();
        if (SingleTarget is not { } target)
            return;
        var companions = controller!.FindCreepsInLane(target.Position, Settings.SpellRadius, AffectedMask);
        for (var i = 0; i < companions.Count; i++)
        {
            CreateProjectile(companions[i], target, null);
            AddStack(1);
        }
    }

    /// <summary>The projectiles are only visual. Each one rests for a moment before it flies.</summary>
    public override NVector2 MoveProjectile(SpellProjectile projectile, NFloat dT) =>
        projectile.TimeSinceInitialization < Settings.ProjectileBleja
            ? projectile.StartCreep!.Position
            : base.MoveProjectile(projectile, dT);

    protected override void OnModify(Creep creep)
    {
        creep.ModifyAttackDamage(StatModifier.AbsoluteIncrease(AttackIncrease));
        creep.ModifyMaxHealth(StatModifier.AbsoluteIncrease(HealthIncrease));
    }
}

public partial class HeroismSpellSettings : SpellSettings<HeroismSpell>
{
    /// <summary>The time in seconds for which a projectile rests at its creep.</summary>
    public float ProjectileBleja = 0.3f;

    public override string BuffDescription(Spell spell, string rawText)
    {
        var heroism = (HeroismSpell)spell;
        return rawText.SwapPlaceholders(heroism.AttackIncrease, heroism.HealthIncrease);
    }
}
