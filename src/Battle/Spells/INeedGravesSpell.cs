/*
 * Permits a cast only if the base class does and a grave or skeleton swordsman matching OwnMask is
 * found within SpellRadius of CastPosition. The generic subclass adds a typed view of the same
 * settings.
 */
namespace Gloamcraft.Battle;

/// <summary>A spell that needs graves or skeletons of its own side.</summary>
public partial class INeedGravesSpell : Spell
{
    /// <summary>
    /// Every read runs a new search, so keep the result in a local when it is needed twice.
    /// </summary>
    public List<Grave> GravesInRadius => controller!.FindAllInRadius<Grave>(CastPosition, SpellRadius, OwnMask);

    public List<Creep> SkeletonsInRadius =>
        controller!.FindAllInRadius<Creep>(
            CastPosition, SpellRadius, OwnMask, static creep => creep.Type == UnitType.SkeletonSwordsman);

    /// <summary>
    /// The comparison is strict: a grave exactly SpellRadius away is not targeted.
    /// </summary>
    public bool IsTargeted(Grave grave) => grave.Owner == Owner && NVector2.Distance(grave.Position, CastPosition) < SpellRadius;

    /// <summary>
    /// The skeleton search runs only when no grave was found.
    /// </summary>
    public override bool CanBeCasted => base.CanBeCasted && (GravesInRadius.Count > 0 || SkeletonsInRadius.Count > 0);

    public override string? CustomFailMessage => BattleTexts.Get("error_message_no_graves_or_skeletons");

    private CreepOwnersMask OwnMask => CreepOwnerUtil.ToMask(Owner, true);
}

[ShouldBeSerialized]
public abstract partial class INeedGravesSpell<T> : INeedGravesSpell where T : SpellSettings
{
    public new T Settings
    {
        // Throws if the stored record is not a T.
        get => (T)base.Settings!;
        set => base.Settings = value;
    }
}
