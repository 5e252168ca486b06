namespace Gloamcraft.Battle;

/// <summary>Changes the health of its targets gradually for the duration of the spell, and then changes it back.</summary>
[ShouldBeSerialized]
public abstract partial class TempHealthChangeSpell<T> : Spell<T> where T : SpellSettings
{
    protected readonly List<TempHealthChange> healthChanges = new();

    /// <summary>Both values are shares of the creep's maximum health.</summary>
    public TempHealthChange StartHealthChange(Creep creep, NFloat targetHealthPercent, NFloat changePerSecond)
    {
        var change = new TempHealthChange();
        change.Start(this, creep, targetHealthPercent, changePerSecond);
        change.Initialize(creep.Controller!);
        healthChanges.Add(change);
        return change;
    }

    public partial class TempHealthChange : BaseBattleObject
    {
        private Spell spell;
        private Creep creep;
        private NFloat changePerSecond = 0.4f;
        private NFloat startHealth;

        /// <summary>The remaining change. Negative while health is being removed.</summary>
        private NFloat healthChangeLeft;

        private NFloat healthChangeDone;
        private bool deactivateOnEnd;

        internal void Start(Spell source, Creep target, NFloat targetHealthPercent, NFloat speed)
        {
            spell = source;
            creep = target;
            changePerSecond = speed;
            startHealth = target.CurrentHealthPercent;
            healthChangeLeft = targetHealthPercent - startHealth;
            healthChangeDone = NFloat.Zero;
        }

        protected override void OnAct(NFloat dT)
        {
            base.OnAct(dT);
            if (!deactivateOnEnd && !spell.IsActive || !spell.Targets.Contains(creep))
                Reset();
            if (!creep.IsActive)
                Deactivate();
            else if (healthChangeLeft != NFloat.Zero)
                Step(dT);
            else if (deactivateOnEnd)
                Deactivate();
        }

        // Starts to undo the change that has been made.
        private void Reset()
        {
            deactivateOnEnd = true;
            Start(spell, creep, creep.CurrentHealthPercent - healthChangeDone, changePerSecond);
        }

        private void Step(NFloat dT)
        {
            NFloat step;
            if (healthChangeLeft < NFloat.Zero)
            {
                step = MathNFloat.Max(-changePerSecond * dT, healthChangeLeft);
                creep.TakeDamage(this, step * -NFloat.One * creep.MaxHealth, null);
            }
            else
            {
                step = MathNFloat.Min(changePerSecond * dT, healthChangeLeft);
                creep.Heal(step * creep.MaxHealth, this);
            }
            healthChangeLeft -= step;
            healthChangeDone += step;
        }
    }
}
