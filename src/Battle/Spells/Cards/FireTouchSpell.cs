namespace Gloamcraft.Battle;

[Shell]
public partial class FireTouchSpell : Spell
{
    /// <summary>What it deals to any creep.</summary>
    [Streamed] public NFloat Damage;
}
