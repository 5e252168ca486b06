/*
 * Declares the spell classes for unit cards, with a speed increase of zero.
 */
namespace Gloamcraft.Battle;

[Shell]
public partial class SpawnUnitSpell : Spell<SpawnUnitSpellSettings>;

[Shell]
public partial class SpawnUnitOrvessaSpell : SpawnUnitSpell
{
    [Shell]
    public NFloat WalksSpeedAbsoluteIncrease => NFloat.Zero;
}
