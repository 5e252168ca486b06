namespace Gloamcraft.Battle;

/// <summary>The spell cannot be cast on a creep that cannot move.</summary>
public interface CannotCastOnStunnedUnits;

/// <summary>The spell cannot be cast on a creep without an enemy nearby.</summary>
public interface MustHaveNearbyEnemy
{
    Creep? GetNearbyEnemy(Creep creep, CreepOwner caster);
}

/// <summary>The cast preview is a rectangle.</summary>
public interface IUseRectangleCastTemplate
{
    Rectangle2D RectanglePosition(Spell spell);
}

/// <summary>The cast preview connects positions with lines.</summary>
public interface ILinkedSpell
{
    /// <summary>Null if the spell has no targets.</summary>
    List<NVector2>? LinkedPositions { get; }
}
