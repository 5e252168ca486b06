/*
 * Spreads fire as a chain of separate spell instances, one for each victim. When the duration ends
 * or the creep dies, GoToNextTarget sends a projectile to the next creep. On arrival a new
 * instance is cast there from this one, and this one deactivates. The links share one set of
 * victims, and each has one jump fewer than the link before it.
 */
namespace Gloamcraft.Battle;

/// <summary>
/// Burns one creep and then sends a flame to the nearest creep that has not been burnt. A new spell starts there, which knows
/// all previous targets.
/// </summary>
public partial class FireChainSpell : Spell<FireChainSpellSettings>
{
    /// <summary>
    /// The copy constructor passes on the same set, not a copy, so a victim added by one link is
    /// excluded for the following ones too.
    /// </summary>
    private readonly HashSet<Creep> alreadyHit;
    private readonly int jumpNumber;

    /// <summary>True when the chain has continued from this creep.</summary>
    [Streamed] public bool DeactivatedOnReachingNextTarget;

    public FireChainSpell(int jumpNumber)
    {
        this.jumpNumber = jumpNumber;
        alreadyHit = new HashSet<Creep>();
    }

    public FireChainSpell(FireChainSpell previous)
    {
        Settings = previous.Settings;
        jumpNumber = previous.jumpNumber - 1;
        alreadyHit = previous.alreadyHit;
    }

    public bool IsFirstTarget => alreadyHit.Count == 1;
    /// <summary>
    /// With MaxNumberOfVictims 3 the links get jump numbers 2, 1 and 0, and the third ends the
    /// chain. A maximum below 1 means no limit.
    /// </summary>
    public bool NoMoreJumps => Settings.MaxNumberOfVictims >= 1 && jumpNumber < 1;

    protected override void OnFirstAct()
    {
        base.OnFirstAct();
        if (SingleTarget is { } target)
            alreadyHit.Add(target);
        DeactivatedOnReachingNextTarget = false;
    }

    protected override void OnDurationEnded()
    {
        base.OnDurationEnded();
        if (SingleTarget is { } target)
            GoToNextTarget(target.Position);
    }

    public override void OnCreepDied(Creep creep)
    {
        base.OnCreepDied(creep);
        GoToNextTarget(creep.Position);
    }

    public override NVector2 MoveProjectile(SpellProjectile projectile, NFloat dT)
    {
        // A flame that is still flying after OutOfBodyDuration ends the chain, because the spell
        // deactivates without casting a new link.
        if (projectile.TimeSinceInitialization <= Settings.OutOfBodyDuration)
            return base.MoveProjectile(projectile, dT);
        Deactivate();
        return projectile.Position;
    }

    public override void OnProjectileArrived(SpellProjectile projectile)
    {
        base.OnProjectileArrived(projectile);
        if (projectile.TargetCreep is not { IsActive: true } target)
            return;
        controller!.CastSpell(new FireChainSpell(this), target.Position, Owner, new List<Creep> { target });
        DeactivatedOnReachingNextTarget = true;
        Deactivate();
    }

    private void GoToNextTarget(NVector2 position)
    {
        // The end of the duration and a death can both lead here. While a flame is flying, the
        // second call is ignored, so the chain does not fork.
        if (HasActiveProjectile)
            return;
        if (NoMoreJumps || controller!.FindNearestCreepForSide(AffectedMask, position, alreadyHit, TargetRule) is not { } next)
        {
            Deactivate();
            return;
        }
        CreateProjectile(position, next, null);
        // The creep counts as a victim as soon as it is chosen, before the flame arrives.
        alreadyHit.Add(next);
        targets.Clear();
    }
}

public partial class FireChainSpellSettings : HostHoppingSpellSettings
{
    protected override Spell? InstantiateSpell() => new FireChainSpell(MaxNumberOfVictims - 1);

    protected override object CustomPlaceholder() => MaxNumberOfVictims.ToStringLookup();
}
