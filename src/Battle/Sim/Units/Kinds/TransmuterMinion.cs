/*
 * Replaces units by others of one type and remembers the replacements, so that it can undo this
 * later. A subclass names the type in TransmuteToMinion and passes the units to TransmuteTargets.
 * On deactivation, the replacements that are still active turn back into the type they had before.
 */
namespace Gloamcraft.Battle;

/// <summary>Transforms units into others, and back when it dies.</summary>
public partial class TransmuterMinion : Minion
{
    protected readonly List<Creep> TransmutedCreeps = new();

    /// <summary>
    /// Undefined switches the transformation off, so a subclass must override this to have an
    /// effect.
    /// </summary>
    protected virtual UnitType TransmuteToMinion => UnitType.Undefined;

    public void TransmuteTargets(List<Creep> targets)
    {
        if (TransmuteToMinion == UnitType.Undefined)
            return;
        for (var i = 0; i < targets.Count; i++)
        {
            // Only a transformation that yields a new unit is remembered.
            if (targets[i].Transmute(TransmuteToMinion, this) is { } made)
                TransmutedCreeps.Add(made);
        }
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        for (var i = 0; i < TransmutedCreeps.Count; i++)
        {
            // The parent of a replacement is the unit it replaced, which still knows its old type.
            // A replacement with any other parent is left as it is.
            if (TransmutedCreeps[i] is { IsActive: true, Parent: Creep replaced } creep)
                creep.Transmute(replaced.Type, null);
        }
    }
}

/// <summary>On arrival it turns all other units in its lane into skeletons, including allies.</summary>
public partial class NecromancerMinion : TransmuterMinion
{
    protected override UnitType TransmuteToMinion => UnitType.SkeletonSwordsman;

    public override bool WouldAffect(Creep creep, CreepOwner owner, Lane lane) =>
        creep.Lane == lane && creep.Type != TransmuteToMinion;

    protected override void OnSpecialAction()
    {
        base.OnSpecialAction();
        // Enemies and allies are gathered into one list before the first transformation, since
        // transforming changes the units in the lane. Both masks leave out wizards and buildings.
        var targets = controller!.FindCreepsInLane(CreepOwnerUtil.ToMask(CreepOwnerUtil.GetOpposite(Owner), false), Lane);
        controller.FindCreepsInLane(CreepOwnerUtil.ToMask(Owner, false), Lane, creep => creep != this, targets);
        TransmuteTargets(targets);
    }
}
