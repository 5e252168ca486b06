using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>How the player acts on the battlefield: the spell that he aims, and the part of the screen that he touches.</summary>
public interface IBattlefieldInput
{
    /// <summary>Null while no spell is being aimed.</summary>
    Spell? CurrentCastSpell { get; }

    /// <summary>Clicks and presses on this group go to the battlefield.</summary>
    NGroup? Battlefield { get; }
}
