using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>No two crystals stand alike.</summary>
public sealed class CrystallizeSpellView : SpellView<CrystallizeSpellEffect>
{
    protected override void OnViewActivated()
    {
        base.OnViewActivated();
        Transform.LocalRotation = RandomHeading();
    }
}
