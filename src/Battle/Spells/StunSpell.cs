namespace Gloamcraft.Battle;

[Shell]
public partial class StunSpell : Spell
{
    /// <summary>Stuns a creep, already in this tick, or prolongs its stun.</summary>
    [Shell]
    public static StunSpell? StunCreep(Creep creep, NFloat duration, Spell? parentSpell) => null;
}
