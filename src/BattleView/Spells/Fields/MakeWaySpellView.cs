using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Shows a movement across the lanes. The length of its preparation matches that of the spell.</summary>
public sealed class MakeWaySpellView : SpellView<MakeWaySpell>
{
    private const float WindUpClipLength = 0.733f;

    protected override void OnViewActivated()
    {
        base.OnViewActivated();
        Transform.Forward = spell.Direction.ToWorldPosition(0);
        Transform.Position = new Vector3(spell.CastPosition.ToWorldPosition(0).x, 0, 0);
        var windUp = (float)spell.Settings.PrecastDuration;
        Animator!.Speed = windUp > 0 ? WindUpClipLength / windUp : 1;
    }

    protected override void OnFirstUpdateView()
    {
        base.OnFirstUpdateView();
        Animator!.SetTrigger("Hit");
        Animator.Speed = 1;
    }
}
