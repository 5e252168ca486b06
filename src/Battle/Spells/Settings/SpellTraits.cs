namespace Gloamcraft.Battle;

/// <summary>The cast refuses a creep that cannot move.</summary>
public interface CannotCastOnStunnedUnits;

/// <summary>The cast refuses a creep without an enemy near it.</summary>
public interface MustHaveNearbyEnemy
{
    Creep? GetNearbyEnemy(Creep creep, CreepOwner caster);
}

/// <summary>The cast preview is a rectangle.</summary>
public interface IUseRectangleCastTemplate
{
    Rectangle2D RectanglePosition(Spell spell);
}

/// <summary>The cast preview joins places with lines.</summary>
public interface ILinkedSpell
{
    /// <summary>None when the spell has no targets.</summary>
    List<NVector2>? LinkedPositions { get; }
}
