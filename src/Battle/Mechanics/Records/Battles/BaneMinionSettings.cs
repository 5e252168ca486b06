/*
 * Extends a creep's record with an increment for mana cost.
 */
namespace Gloamcraft.Battle;

public partial class BaneMinionSettings : CreepMechanicsSettings
{
    public int ManaCostIncrement;
}
