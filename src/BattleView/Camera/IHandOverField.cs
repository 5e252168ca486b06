using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>The cards below the battlefield, as the field knows them.</summary>
public interface IHandOverField
{
    /// <summary>The spell that is being aimed.</summary>
    Spell? CurrentCastSpell { get; }

    /// <summary>What touches it touches the battlefield.</summary>
    NGroup? Battlefield { get; }
}
