using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Shows a rectangle, and an arrow while the card has a target.</summary>
public sealed class CastSpellSingleTargetWithRectangleView : CastSpellRectangleView
{
    [Authored(Required = true)] private SceneObject arrowSceneObject;

    protected override void OnUpdate(Spell spell, float dT)
    {
        base.OnUpdate(spell, dT);
        arrowSceneObject.Active = spell.SingleTarget != null;
    }
}
