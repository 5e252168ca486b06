/*
 * Gives unit types their own settings classes on top of the shared unit settings. Most add no
 * members and differ only in type and data; the bomberman adds values for its explosion, growth
 * and timer.
 */
namespace Gloamcraft.Battle;

// Units whose records have their own class, and therefore their own class id.
public partial class AbominationUnitSettings : CreepMechanicsSettings;
public partial class ArcherUnitSettings : CreepMechanicsSettings;
public partial class BerserkerUnitSettings : CreepMechanicsSettings;
public partial class HellhoundUnitSettings : CreepMechanicsSettings;
public partial class MortarUnitSettings : CreepMechanicsSettings;
public partial class SkeletonSwordsmanUnitSettings : CreepMechanicsSettings;
public partial class SwordsmanUnitSettings : CreepMechanicsSettings;
public partial class MinionUnitSettins : CreepMechanicsSettings;

public partial class BombermanUnitSettings : CreepMechanicsSettings
{
    /// <summary>
    /// These are raw values. Unlike the inherited health and attack damage, they have no method
    /// here that scales them by level.
    /// </summary>
    public float explosionRadius;
    public float explosionStartDamage;
    public float explosionIncreaseDamage;
    public float explosionMaxDamage;
    public float scaleIncrease;
    public float tickTimer;
    public SettingsTargets affects;
}
