namespace Gloamcraft.Battle;

/// <summary>Creates a second unit of the target's type next to it. The clone belongs to the caster.</summary>
public partial class CloneSpell : Spell<CloneSpellSettings>
{
    [Streamed] public NVector2 NormalToClonedCreep;
    private NVector2 clonePosition;

    public Creep? ClonedCreep { get; set; }
    public Creep? OriginalCreep { get; set; }

    protected override void OnFirstAct()
    {
        base.OnFirstAct();
        if (SingleTarget is not { } target)
            return;
        clonePosition = target.Position;
        NormalToClonedCreep = target.Forward;
        if (target.Position.y > NFloat.Zero)
            NormalToClonedCreep *= -NFloat.One;
        if (target.ForwardX > NFloat.Zero)
            NormalToClonedCreep *= -NFloat.One;
        OriginalCreep = target;
        clonePosition += NormalToClonedCreep;
        CreateClone(target);
    }

    private void CreateClone(Creep original)
    {
        ClonedCreep = SpawnCreep(original.Type, clonePosition);
        if (ClonedCreep is not { } clone)
            return;
        clone.PutASpellOnMe(SpellType.Illusion_07_Clone_Effect, LevelInfo, Owner, this);
        for (var i = 0; i < original.ActiveSpells.Count; i++)
            CopyToClone(original.ActiveSpells[i], clone);
        clone.CloneParamsFrom(original);
        clone.CurrentHealthPercent *= Settings.HealthPercent;
    }

    private void CopyToClone(Spell spell, Creep clone)
    {
        if (spell.SpellType == SpellType.Illusion_03_MindControl)
        {
            controller!.SwitchSide(clone, this);
            clone.PutASpellOnMe(spell.CopySpellWithoutFirstAct());
        }
        if (spell != this && spell.Settings!.IsBuffSpell && spell.Owner == Owner)
            clone.PutASpellOnMe(spell.CopySpell());
    }
}

public partial class CloneSpellSettings : SpellSettings<CloneSpell>
{
    /// <summary>The clone's health as a share of the original's health.</summary>
    public NFloat HealthPercent;

    protected override object CustomPlaceholder() => SpellLocalizationUtil.ToPercentString(HealthPercent);

    protected override void CustomUpgradeDiff(List<LevelUpDiff> list, SpellSettings other)
    {
        base.CustomUpgradeDiff(list, other);
        AppendIfDifferentAsPercent(list, LevelUpDiffKey.HealthPercent, HealthPercent, ((CloneSpellSettings)other).HealthPercent);
    }
}

/// <summary>Marks a clone, so that the views draw it differently.</summary>
public partial class CloneEffectSpell : Spell<CloneEffectSpellSettings>;

public partial class CloneEffectSpellSettings : SpellSettings<CloneEffectSpell>;
