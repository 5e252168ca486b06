using Gloamcraft.Battle;

namespace Gloamcraft.Client;

public static partial class BattleResourcesLoader
{
    /// <summary>Loads what the battle will show, ahead of time.</summary>
    [Shell] public static void Load(BattleSimulator? simulator, Action onDone) => onDone();
}
