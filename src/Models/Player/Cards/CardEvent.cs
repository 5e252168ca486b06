using Gloamcraft.Battle;

namespace Gloamcraft.Models;

public class CardEvent(IEventDispatcher target, SpellDefinition card, int experience, bool unlocked)
    : EventArgs(target, true, true)
{
    public SpellDefinition SpellDefinition => card;

    /// <summary>The experience gained by an upgrade. The screen that shows it adds it to the player.</summary>
    public int Experience => experience;

    /// <summary>True if the player did not own this card before.</summary>
    public bool Unlocked => unlocked;
}
