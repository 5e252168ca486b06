namespace Gloamcraft.Battle;

/// <summary>Fires missiles at random creeps around its cast position.</summary>
public partial class ArcaneBarrageSpell : Spell<ArcaneBarrageSpellSettings>
{
    private static readonly Predicate<Creep> IsGone = static creep => !creep.IsActive;

    private int numberOfProjectilesLeftToCreate;
    private int activeProjectilesLeft;
    private readonly List<Creep> availableTargets = new();

    public override NVector2 MoveProjectile(SpellProjectile projectile, NFloat dT)
    {
        if (IsWithoutTarget(projectile))
            AssignNewTarget(projectile);
        if (IsWithoutTarget(projectile))
            Deactivate();
        return base.MoveProjectile(projectile, dT);
    }

    public override void OnProjectileArrived(SpellProjectile projectile)
    {
        if (!IsWithoutTarget(projectile))
            DealPrimaryDamage(projectile.TargetCreep!);
        if (--activeProjectilesLeft < 1)
            Deactivate();
    }

    protected override void OnFirstAct()
    {
        base.OnFirstAct();
        RefreshTargets();
        numberOfProjectilesLeftToCreate = activeProjectilesLeft = Settings.NumberOfMissiles;
    }

    protected override void OnTimerTick()
    {
        base.OnTimerTick();
        if (numberOfProjectilesLeftToCreate < 1)
            return;
        numberOfProjectilesLeftToCreate--;
        CreateProjectile(MyWizardPosition, GetRandomCreep()!, null);
    }

    private static bool IsWithoutTarget(SpellProjectile missile) => missile.TargetCreep is not { IsActive: true };

    private void AssignNewTarget(SpellProjectile missile)
    {
        availableTargets.RemoveAll(IsGone);
        if (availableTargets.Count == 0)
            RefreshTargets();
        if (availableTargets.Count > 0)
            missile.TargetCreep = GetRandomCreep();
    }

    private void RefreshTargets()
    {
        availableTargets.Clear();
        controller!.FindCreepsInLane(
            CastPosition, SpellRadius, AffectedMask, availableTargets, creep => !creep.IsSpellImmuneForSide(Owner));
    }

    private Creep? GetRandomCreep() => availableTargets.Count == 0
        ? null
        : availableTargets[controller!.Simulator.RandomnessProvider.Range(0, availableTargets.Count)];
}

public partial class ArcaneBarrageSpellSettings : SpellSettings<ArcaneBarrageSpell>
{
    public int NumberOfMissiles;

    protected override object CustomPlaceholder() => NumberOfMissiles;
}
