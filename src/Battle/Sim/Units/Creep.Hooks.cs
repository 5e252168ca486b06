namespace Gloamcraft.Battle;

/// <summary>The methods that types of units override.</summary>
public abstract partial class Creep
{
    public virtual void LateUpdate(NFloat dT) => UpdatePositionOverlapping(dT);

    /// <summary>Performs the special move of this type of unit.</summary>
    protected virtual void OnSpecialAction()
    {
    }

    /// <summary>
    /// Whether a unit of this type would change the other creep if its owner summoned it into the lane now. This is called on the
    /// shared prototype, which has neither an owner nor a position.
    /// </summary>
    public virtual bool WouldAffect(Creep creep, CreepOwner owner, Lane lane) => false;

    protected virtual void OnSettingsInitialized()
    {
        var general = SettingsProvider.DefaultProvider.GeneralBattleSettings!;
        var attack = settings!.AttackSettings!;
        AttackRange = attack.IsMelee ? general.MeleeAttackRange : attack.AttackRange * general.RangedAttackMultiplier;
        AttackSpeed = general.AttackSpeed;
        MagicDamage = settings.MagicDamageFor(levelInfo);
        MagicSelfHeal = settings.SelfHealFor(levelInfo);
        UpswingPercent = general.Upswing;
        AttackDamage = settings.AttackFor(levelInfo);
        MaxHealth = settings.MaxHealthFor(levelInfo);
        SpawnTimeout = settings.SpawnTimeout;
        Size = settings.SizeRadius;
        WalkSpeed = settings.WalkSpeed * general.SpeedMultiplier;
        projectileName = attack.ProjectileName;
        IsBuilding = settings.IsBuilding;
    }

    public virtual bool IsRooted => isRooted || IsBuilding;

    /// <summary>Wizards can be attacked from every lane.</summary>
    public virtual bool IsValidAttackTarget(Creep? target) =>
        target != null && target.Owner != Owner && !target.isInvisible && target.IsActive
        && (target.Lane == Lane || target is WizardCreep);

    public virtual void PrepareForAction() => Rethink();

    /// <summary>Hits the target, or fires a projectile that hits it later.</summary>
    public virtual void PerformBasicAttack()
    {
        for (var i = 0; i < ActiveSpells.Count; i++)
            ActiveSpells[i].OnCreepAttacks(this);
        if (ProjectileName != null)
        {
            var projectile = new MinionProjectile(this, ProjectileName, AttackDamage, AttackRange + NFloat.Half);
            projectile.Initialize(controller!);
            EventHappened(ViewEventType.ProjectileFired, projectile);
            return;
        }
        var target = FindMeleeTarget();
        if (target == null)
            return;
        ApplyDamageFromAttack(target, AttackDamage, null);
        lastAttackTarget = target;
    }

    /// <summary>Applies one hit to one opponent.</summary>
    public virtual void ApplyBasicAttack(Creep opponent, NFloat damage, Projectile? projectile)
    {
        if (damage < NFloat.Zero && opponent.IsWizardly)
            damage = NFloat.Zero;
        var dealt = opponent.TakeDamage(this, damage, projectile);
        if (settings!.FanOutOnAttack)
            FanOut.FanOutCreep(opponent, Position, NFloat.Zero, settings.FanOutMaxInstance, false, null);
        TakeLifeSteal(dealt, opponent);
        OnBasicAttackApplied(opponent, dealt);
    }

    public virtual void NotifyBasicAttackApplied(Creep opponent, NFloat damageDealt)
    {
        for (var i = 0; i < ActiveSpells.Count; i++)
            ActiveSpells[i].OnBasicAttackApplied(this, opponent, damageDealt);
    }

    public virtual void NotifyBasicAttackRecieved(Creep opponent, NFloat damageDealt)
    {
        for (var i = 0; i < ActiveSpells.Count; i++)
            ActiveSpells[i].OnBasicAttackRecieved(this, opponent, damageDealt);
    }

    public virtual NVector2 AttackMeHere(Creep opponent) => Position - opponent.Position;

    protected virtual void InitBrain()
    {
        Brain.Add(new ContinueLastAttackThought { Priority = AiThoughtDefaultPriority.ContinueLastAttack });
        Brain.Add(new AttackCreepThought { Priority = AiThoughtDefaultPriority.Attack });
        currentAction = DoNothingCreepAction.Instance;
    }

    public virtual Creep? FindTarget() => null;

    protected virtual void OnDamageApplied(BaseBattleObject? damageSource, NFloat damage)
    {
    }

    protected virtual void OnHealingApplied(BaseBattleObject? healSource, NFloat healing)
    {
    }

    /// <summary>
    /// Replaces this unit with one of another type that has the same share of its health. Returns null if the unit already
    /// has that type.
    /// </summary>
    public virtual Creep? Transmute(UnitType type, LevelInfo level, BaseBattleObject? source)
    {
        if (type == Type)
            return null;
        var successor = controller!.SpawnCreep(type, Owner, Position, level, this);
        if (successor == null)
            return null;
        successor.CurrentHealthPercent = currentHealthPercent;
        EventHappened(ViewEventType.Transmute, new TransmuteEventData(source, this, successor));
        WasTransmuted = true;
        Deactivate();
        return successor;
    }

    public virtual Creep? Transmute(UnitType type, BaseBattleObject? source) => Transmute(type, LevelInfo, source);

    /// <summary>Units with decay in their settings lose health in every healing period.</summary>
    protected virtual void Decay(NFloat dT)
    {
        var stat = settings!.GetStat(LevelUpDiffKey.DecayPercentage);
        var now = TimeSinceInitialization;
        if (stat == null || now < lastDecayTime + settings.MagicHealPeriod)
            return;
        var perSecond = stat.ValueForLevel(levelInfo);
        if (stat.Type == CreepMechanicsSettings.CreepStatType.Percent)
            perSecond *= MaxHealth;
        TakeDamage(this, perSecond * (now - lastDecayTime), null);
        EventHappened(ViewEventType.Decay, null);
        lastDecayTime = now;
    }

    protected virtual void TakeLifeSteal(NFloat damage, Creep opponent)
    {
        var share = GetStat(LevelUpDiffKey.LifeHealPercentage);
        if (share > NFloat.Zero && !opponent.IsBuilding)
            Heal(share * damage, opponent);
    }
}
