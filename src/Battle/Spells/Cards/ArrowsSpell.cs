namespace Gloamcraft.Battle;

/// <summary>Hits all lanes in front of the caster's wizard, wherever the card is dropped.</summary>
public partial class ArrowsSpell : Spell<ArrowsSpellSettings>
{
    public override NVector2 ViewPosition => NVector2.zero;

    /// <summary>The limits are inclusive, but the result is false if both limits are equal.</summary>
    public static bool IsBetween(NFloat a, NFloat b, NFloat c) => b < c && b <= a && a <= c || c < b && c <= a && a <= b;

    /// <summary>The targets of the base class depend on the place where the card is dropped, and are not used.</summary>
    public override bool WouldHit(Creep creep)
    {
        var near = MyWizardPosition.x;
        return creep.Owner != Owner && creep is not WizardCreep
            && IsBetween(creep.Position.x, near, near + ForwardX * SpellRadius);
    }

    protected override void OnFirstAct()
    {
        base.OnFirstAct();
        var creeps = controller!.AllCreeps;
        for (var i = 0; i < creeps.Count; i++)
        {
            if (WouldHit(creeps[i]))
                creeps[i].TakeDamage(this, PrimaryAbsoluteDamage, null);
        }
    }
}

public partial class ArrowsSpellSettings : SpellSettings<ArrowsSpell>
{
    public override NVector2 ClampCastPosition(BattleLogicController? battle, CreepOwner caster, NVector2 position) =>
        battle?.GetWizard(caster) is { } wizard
            ? wizard.Position + CreepOwnerUtil.BattlefieldForward(caster) * SpellRadius / 2
            : position;
}
