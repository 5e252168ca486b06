using System.Collections;

namespace Gloamcraft.Client;

/// <summary>Starts with a short script. Afterwards the bot plays its own cards.</summary>
public sealed class Battle5Tutorial : ScriptedBattle
{
    protected override IEnumerator Script()
    {
        yield return ShowDeck(enableDraggingInstantly: true);
        yield return new WaitForSeconds(4);
        Advise();
        yield return Wave(Skeletons, EnemyGate, Bottom, 12);
        yield return LavaRift(12);
        yield return Wave(Barbarian, EnemyGate, Bottom, 3);
        yield return Wave(Skeletons, EnemyGate, Middle, 12);
    }
}
