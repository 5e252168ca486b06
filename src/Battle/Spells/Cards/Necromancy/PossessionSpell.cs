/*
 * Kills the target and lets a ghost projectile take over the nearest suitable enemy. The death of
 * a creep leads to SendGhost, which chooses the victim, shapes the flight and creates the
 * projectile. On arrival the victim changes sides, or the ghost travels on from it. When the spell
 * ends, OnDeactivated returns a creep that is still possessed.
 */
namespace Gloamcraft.Battle;

/// <summary>
/// Kills its target and sends its ghost into the nearest enemy. That enemy fights for the caster until it dies or the spell
/// ends.
/// </summary>
public partial class PossessionSpell : Spell<PossessionSpellSettings>
{
    private static readonly NFloat LowestPeak = 2.25f;
    /// <summary>
    /// The peak grows from 2.25 at distance 0 to 3.05 at distance 2, and stays at 4 from distance
    /// 4.375 on.
    /// </summary>
    private static readonly NFloat PeakPerDistance = 0.4f;
    private static readonly NFloat HighestPeak = 4;
    private static readonly NFloat ShortestUsefulTime = 2;
    private static readonly NFloat GhostDelay = 0.6f;

    private Creep? possessedCreep;

    /// <summary>The height of the ghost's flight path, for the view.</summary>
    public NFloat peakHeight;

    private NFloat projectileSpeed;

    protected override void OnPreparationEnded()
    {
        base.OnPreparationEnded();
        SingleTarget?.Kill(this);
    }

    /// <summary>
    /// Serves the first body as well as a possessed creep that dies later. The check prevents a
    /// second ghost while one is in flight.
    /// </summary>
    public override void OnCreepDied(Creep creep)
    {
        base.OnCreepDied(creep);
        if (!HasActiveProjectile)
            SendGhost(creep);
    }

    public override NVector2 MoveProjectile(SpellProjectile projectile, NFloat dT)
    {
        if (projectile.TimeSinceInitialization < GhostDelay)
            return projectile.Position;
        // After the delay the speed grows by one unit per second for each second of flight.
        projectileSpeed += dT;
        return MoveProjectile(projectile, dT, projectileSpeed);
    }

    public override void OnProjectileArrived(SpellProjectile projectile)
    {
        base.OnProjectileArrived(projectile);
        var victim = projectile.TargetCreep!;
        if (IsActive)
        {
            // The victim was chosen at launch and may have died, become immune or changed sides
            // during the flight, so it is tested again.
            if (Settings.CanBePossessed(victim, Owner, this))
                controller!.SwitchSide(victim, this);
            else
                SendGhost(victim);
        }
        Targets = [victim];
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        // The owner check matters because SwitchSide must only hand back a creep that is on the
        // caster's side.
        if (possessedCreep is { IsActive: true } && possessedCreep.Owner == Owner)
            controller!.SwitchSide(possessedCreep, this);
    }

    private void SendGhost(Creep source)
    {
        possessedCreep = Settings.GetNearbyEnemy(source, Owner);
        if (possessedCreep == null || SingleTarget is not { } body)
        {
            Deactivate();
            return;
        }
        var way = possessedCreep.Position.x - body.Position.x;
        var distance = MathNFloat.Abs(way);
        peakHeight = MathNFloat.Min(LowestPeak + PeakPerDistance * distance, HighestPeak);
        // Scales the speed down to its horizontal part, taking the path as two straight lines over
        // the peak. At distance 6 and peak 4 the root is 10, so the factor is 0.6.
        projectileSpeed =
            Settings.ProjectileSpeed * distance / MathNFloat.Sqrt(distance * distance + 4 * (peakHeight * peakHeight));
        if (duration - TimeSinceInitialization < ShortestUsefulTime)
        {
            Deactivate();
            return;
        }
        // The sign puts the start on the side away from the victim: for a victim to the right, the
        // ghost starts to the left of the source.
        var start = new NVector2(source.Position.x - MathNFloat.Sign(way) * Settings.GhostStartPosOffset, source.Lane);
        CreateProjectile(start, possessedCreep, null);
        Targets = [source, possessedCreep];
    }
}

public partial class PossessionSpellSettings : SpellSettings<PossessionSpell>, MustHaveNearbyEnemy
{
    /// <summary>The distance behind the body at which the ghost starts.</summary>
    public NFloat GhostStartPosOffset = NFloat.Half;

    public bool CanBePossessed(Creep creep, CreepOwner spellOwner, Spell? spell) =>
        creep.IsActive && !creep.IsSpellImmuneForSide(spellOwner) && !creep.HasActiveSpell(SpellType, spell)
        && creep.Owner != spellOwner;

    public Creep? GetNearbyEnemy(Creep creep, CreepOwner caster) => creep.Controller!.FindNearestCreepForSide(
        GetAffectedMask(caster), creep.Position, null, candidate => CanBePossessed(candidate, caster, null));
}
