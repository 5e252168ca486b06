namespace Gloamcraft.Battle;

/// <summary>The projectiles that a spell fires and moves.</summary>
public partial class Spell
{
    public SpellProjectile CreateProjectile(NVector2 start, NVector2 target, object? data)
    {
        var projectile = CreateProjectileImpl(start, data);
        projectile.TargetLocation = target;
        return projectile;
    }

    public SpellProjectile CreateProjectile(NVector2 start, Creep target, object? data)
    {
        var projectile = CreateProjectileImpl(start, data);
        projectile.TargetCreep = target;
        return projectile;
    }

    public SpellProjectile CreateProjectile(Creep start, Creep target, object? data)
    {
        var projectile = CreateProjectile(start.Position, target, data);
        projectile.StartCreep = start;
        return projectile;
    }

    /// <summary>Fires a projectile at the first target, or at the cast position if there is none.</summary>
    public SpellProjectile CreateProjectileFromWizard(object? data) => SingleTarget is { } target
        ? CreateProjectile(MyWizardPosition, target, data)
        : CreateProjectile(MyWizardPosition, CastPosition, data);

    private SpellProjectile CreateProjectileImpl(NVector2 start, object? data)
    {
        var projectile = new SpellProjectile(this, start, Settings!.ProjectileName)
        {
            spell = this,
            Radius = Settings.ProjectileRadius,
            Data = data,
            Owner = Owner,
        };
        projectile.Initialize(controller!);
        (myProjectiles ??= new List<SpellProjectile>()).Add(projectile);
        EventHappened(ViewEventType.ProjectileFired, projectile);
        return projectile;
    }

    public virtual void OnProjectileHit(SpellProjectile projectile, Creep creep) =>
        EventHappened(ViewEventType.ProjectileHit, creep);

    public virtual void OnProjectileArrived(SpellProjectile projectile) =>
        EventHappened(ViewEventType.ProjectileArrived, projectile);

    /// <summary>Returns the position of the projectile after this tick.</summary>
    public virtual NVector2 MoveProjectile(SpellProjectile projectile, NFloat dT) =>
        MoveProjectile(projectile, dT, Settings!.ProjectileSpeed);

    public virtual NVector2 MoveProjectile(SpellProjectile projectile, NFloat dT, NFloat speed) =>
        NVector2.MoveTowards(projectile.Position, projectile.TargetPosition, speed * dT);

    /// <summary>A projectile of a spell. It can hit each creep in its path only once.</summary>
    public partial class SpellProjectile(ViewableBattleObject? shooter, NVector2 startPosition, string? projectileName)
        : Projectile(shooter, startPosition, projectileName)
    {
        public Spell? spell;

        /// <summary>Any data that the spell attaches to the projectile.</summary>
        public object? Data;

        public Creep? StartCreep;
        private HashSet<Creep>? alreadyHitCreeps;

        /// <summary>The radius within which creeps are hit.</summary>
        public NFloat Radius;

        public int HitCreepCount => alreadyHitCreeps?.Count ?? 0;

        public bool IsAlreadyHit(Creep creep) => alreadyHitCreeps != null && alreadyHitCreeps.Contains(creep);

        public void MarkCreepAsHit(Creep creep) => (alreadyHitCreeps ??= new HashSet<Creep>()).Add(creep);

        public void ResetAlreadyHitCreeps() => alreadyHitCreeps?.Clear();

        protected virtual void OnArrived() => spell?.OnProjectileArrived(this);

        protected override void OnAct(NFloat dT)
        {
            base.OnAct(dT);
            if (spell == null)
                return;
            var old = Position;
            Position = spell.MoveProjectile(this, dT);
            CollisionDetection(old, Position);
            if (!HasArrived)
                return;
            OnArrived();
            Deactivate();
        }

        protected override void OnDeactivated()
        {
            base.OnDeactivated();
            spell?.myProjectiles?.Remove(this);
        }

        private bool HasArrived => TargetLocation.Lane != null && Position.Approximately(TargetLocation)
            || TargetCreep != null && NVector2.Distance(Position, TargetCreep.Position) < TargetCreep.PhysicalSize;

        private void CollisionDetection(NVector2 from, NVector2 to)
        {
            // The difference of two positions would contain the position of their lane.
            var delta = new NVector2(to.x - from.x, NFloat.Zero);
            var direction = delta.normalized;
            var creeps = controller!.FindCreepsInLine(from - delta, delta, Radius, spell!.AffectedMask);
            for (var i = 0; i < creeps.Count && IsActive; i++)
            {
                var creep = creeps[i];
                if (IsAlreadyHit(creep) || creep.IsSpellImmuneForSide(Owner))
                    continue;
                if (MathNFloat.Abs(NVector2.Dot(direction, creep.Position - from)) >= delta.magnitude)
                    continue;
                MarkCreepAsHit(creep);
                spell.OnProjectileHit(this, creep);
            }
        }
    }
}
