namespace Gloamcraft.Battle;

/// <summary>Gives all creeps around its target the same share of health as the target for the duration of the spell.</summary>
public partial class EqualitySpell : TempHealthChangeSpell<EqualitySpellSettings>
{
    [Streamed] private NVector2 spellStartPosition;
    private bool targetFound;

    protected override void OnFirstAct()
    {
        base.OnFirstAct();
        if (SingleTarget is not { } target)
            return;
        spellStartPosition = target.Position;
        var share = target.CurrentHealthPercent;
        targetFound = true;
        InvalidateTargets();
        for (var i = 0; i < targets.Count; i++)
        {
            if (targets[i] != target)
                StartHealthChange(targets[i], share, NFloat.Half);
        }
    }

    protected override void RecalculateTargets(List<Creep> list)
    {
        base.RecalculateTargets(list);
        if (targetFound)
            controller!.FindCreepsInLane(spellStartPosition, SpellRadius, AffectedMask, list);
    }
}

public partial class EqualitySpellSettings : SpellSettings<EqualitySpell>;
