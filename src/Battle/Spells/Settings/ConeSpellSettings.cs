/*
 * Describes a cone by its spread angle, offset, source and orientation flag, kept in public fields
 * and read through properties that turn the numbers into NFloat.
 */
namespace Gloamcraft.Battle;

/// <summary>A spell in the shape of a cone.</summary>
public partial class ConeSpellSettings : SpellSettings
{
    public enum ConeSourceEnum
    {
        Wizard = 0,
        Target = 1,
    }

    /// <summary>In degrees.</summary>
    public float spreadAngle;

    public float offset;
    public ConeSourceEnum coneSource;
    public bool orientConeForward;

    public ConeSourceEnum ConeSource => coneSource;
    public bool OrientConeForward => orientConeForward;
    public NFloat SpreadAngle => spreadAngle;
    public NFloat Offset => offset;
    /// <summary>
    /// Converted on each read; 90 degrees gives about 1.571.
    /// </summary>
    public NFloat SpreadAngleInRadians => SpreadAngle * MathNFloat.Deg2Rad;
}
