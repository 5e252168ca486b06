using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Gives each crystal a random rotation.</summary>
public sealed class CrystallizeSpellView : SpellView<CrystallizeSpellEffect>
{
    protected override void OnViewActivated()
    {
        base.OnViewActivated();
        Transform.LocalRotation = RandomHeading();
    }
}
