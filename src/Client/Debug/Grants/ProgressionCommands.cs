using Gloamcraft.Battle;

namespace Gloamcraft.Client;

public static class ProgressionCommands
{
    [ExecutableCommand]
    public static void UnlockSpell(SpellType name) =>
        InventoryModel.UnlockSpellCheat(BattleCommands.RecordOf(name).SpellType, 1, autoLevelUp: false);
}
