using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Plays a looping sound while the flock is active.</summary>
public sealed class RavenousFlockSpellView : SpellView<RavenousFlockSpell>
{
    public override void Deactivate()
    {
        base.Deactivate();
        Post("NECROMANCY_14_LOOP_END");
    }

    protected override void OnViewActivated()
    {
        base.OnViewActivated();
        Post("NECROMANCY_14_START");
    }

    protected override void OnFirstUpdateView()
    {
        base.OnFirstUpdateView();
        Post("NECROMANCY_14_LOOP_START");
    }
}
