/*
 * Lists the spell types that a bot knows, initially none.
 */
namespace Gloamcraft.Battle;

public class BotSpellSettings : BaseMechanicsSettings
{
    public List<SpellType> spellsThatBotKnows = new();
}
