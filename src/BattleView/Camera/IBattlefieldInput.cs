using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>
/// The player's input on the battlefield: the spell that is being aimed, and the part of the screen that receives clicks.
/// </summary>
public interface IBattlefieldInput
{
    /// <summary>Null while no spell is being aimed.</summary>
    Spell? CurrentCastSpell { get; }

    /// <summary>Clicks and presses on this group go to the battlefield.</summary>
    NGroup? Battlefield { get; }
}
