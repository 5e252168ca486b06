namespace Gloamcraft.Battle;

/// <summary>
/// A ring shrinks around a point behind its target and pulls along the creeps that it reaches. At the end they take damage
/// and are thrown back.
/// </summary>
public partial class FireGripSpell : Spell<FireGripSpellSettings>
{
    private readonly List<Creep> pulledCreeps = new();
    private Predicate<Creep>? isInCone;
    private NVector2 coneStart;
    private NFloat coneCosine;

    public NVector2 StartPosition => SingleTarget is { } target
        ? target.Position - target.Forward * Settings.Offset
        : CastPosition - CreepOwnerUtil.BattlefieldForward(Owner) * Settings.Offset;

    public NFloat CurrentRadius => Settings.Offset + (NFloat.One - CurrentProgress) * SpellRadius;

    /// <summary>The creeps that the ring can pull along.</summary>
    public List<Creep> AffectedTargets
    {
        get
        {
            coneStart = StartPosition;
            coneCosine = MathNFloat.Cos(Settings.SpreadAngleInRadians);
            return controller!.FindCreepsInLane(
                coneStart, SpellRadius + Settings.Offset, AffectedMask, null, isInCone ??= IsInCone);
        }
    }

    protected override void OnEveryAct(NFloat dT)
    {
        base.OnEveryAct(dT);
        var radius = CurrentRadius;
        var start = StartPosition;
        var targetSize = SingleTarget?.Size ?? NFloat.Zero;
        var creeps = AffectedTargets;
        for (var i = 0; i < creeps.Count; i++)
        {
            var creep = creeps[i];
            creep.ApplyIgnoreCollision();
            var way = start - creep.Position;
            var distance = way.magnitude;
            if (distance < radius || distance > radius + NFloat.Half)
                continue;
            creep.Position = start - way.normalized * MathNFloat.Max(radius, Settings.Offset + targetSize + creep.Size);
            creep.ApplyStun();
            if (!pulledCreeps.Contains(creep))
                pulledCreeps.Add(creep);
        }
    }

    public override void FanOutCreeps()
    {
        var center = SingleTarget?.Position ?? StartPosition;
        for (var i = 0; i < pulledCreeps.Count; i++)
        {
            DealFireGripDamage(pulledCreeps[i]);
            FanOutCreep(pulledCreeps[i], center, true);
        }
    }

    public void DealFireGripDamage(Creep creep) => DealPrimaryDamage(creep);

    // A creep counts as inside the cone if it faces towards the start.
    private bool IsInCone(Creep creep) =>
        !creep.IsSpellImmuneForSide(Owner)
        && NVector2.Dot(creep.Forward, (coneStart - creep.Position).normalized) >= coneCosine;
}

public partial class FireGripSpellSettings : ConeSpellSettings
{
    protected override Spell? InstantiateSpell() => new FireGripSpell();
}
