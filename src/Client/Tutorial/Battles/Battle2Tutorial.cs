using System.Collections;

namespace Gloamcraft.Client;

/// <summary>Introduces the first strong unit, and enemies that appear in the middle of the field.</summary>
public sealed class Battle2Tutorial : ScriptedBattle
{
    protected override IEnumerator Script()
    {
        yield return ShowDeck(enableDraggingInstantly: true);
        yield return new WaitForSeconds(3);
        yield return PresentNewCard();
        yield return FewSkeletons(EnemyGate, Top, 3);
        yield return Wave(Barbarian, EnemyGate, Middle, 7.5f);
        yield return FewSkeletons(Controller.Grid.Width / 4, Bottom, 6);
        yield return FewSkeletons(Centre, Middle, 3);
        yield return FewSkeletons(Centre, Bottom, 12);
        yield return FewSkeletons(Centre, Middle);
    }
}
