/*
 * Tests on each call whether the point distanceAhead in front of the projectile has left the grid,
 * raises TargetReached at the first such hit, and deactivates the spell once the fade-out time has
 * passed.
 */
namespace Gloamcraft.Battle;

/// <summary>Ends a spell shortly after its projectile has come near the edge of the field.</summary>
internal struct WallProbe
{
    /// <summary>
    /// Stays set after the first hit, so later calls neither repeat the event nor move the
    /// deadline.
    /// </summary>
    private bool hitIntoTheWall;
    private NFloat deactivateTime;

    /// <summary>
    /// Changes the struct itself, so call it on the stored variable; a copy would lose the hit.
    /// </summary>
    public void Look(Spell spell, Spell.SpellProjectile projectile, NFloat distanceAhead, NFloat fadeOutTime)
    {
        var age = projectile.TimeSinceInitialization;
        if (!hitIntoTheWall)
        {
            var direction = (projectile.TargetPosition - projectile.Position).normalized;
            if (!spell.Controller!.Grid.IsInGrid(projectile.Position + distanceAhead * direction))
            {
                spell.EventHappened(ViewEventType.TargetReached, null);
                hitIntoTheWall = true;
                // A hit at age 2 with a fade-out of 0.5 ends the spell on the first call with an
                // age above 2.5.
                deactivateTime = age + fadeOutTime;
            }
        }
        if (hitIntoTheWall && age > deactivateTime)
            spell.Deactivate();
    }
}
