using System.Collections;

namespace Gloamcraft.Client;

/// <summary>Several units appear one after the other in the same lane, which makes them good targets for spells.</summary>
public sealed class Battle4Tutorial : ScriptedBattle
{
    protected override IEnumerator Script()
    {
        yield return ShowDeck(enableDraggingInstantly: true);
        yield return new WaitForSeconds(4);
        yield return PresentNewCard();
        Advise();
        yield return Wave(Skeletons, EnemyGate, Bottom, 3);
        yield return Wave(Skeletons, Centre, Middle, 11);
        yield return Wave(Warrior, Centre, Bottom, 9);
        yield return Wave(Archer, Centre, Bottom, 9);
        yield return Wave(Barbarian, Centre, Bottom, 9);
        yield return Wave(Skeletons, EnemyGate, Middle, 3);
    }
}
