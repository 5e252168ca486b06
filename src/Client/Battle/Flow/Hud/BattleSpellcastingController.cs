using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>Turns the dragging of a card into a cast.</summary>
[Shell]
public sealed class BattleSpellcastingController : SceneBehaviourProxy
{
    public static BattleSpellcastingController? Instance => null;

    public Spell? CurrentCastSpell => null;
}
