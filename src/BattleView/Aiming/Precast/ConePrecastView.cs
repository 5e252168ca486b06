using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>A cone that starts at the wizard, or at the target and points away from the wizard.</summary>
public sealed class ConePrecastView : PrecastView
{
    protected override void Fit(Spell spell)
    {
        var cone = (ConeSpellSettings)spell.Settings!;
        animateScale.StartScale = Vector3.One * (2 * (float)cone.SpellRadius);
        if (BattleObjectView.ViewController?.GetWizard(spell.Owner) is not { } wizard)
            return;
        Aim(spell, cone, wizard.Transform.Position);
        // For several projectiles, the cone keeps its length and only becomes narrower.
        if (cone.CastingTemplate == CastingTemplateType.MultipleProjectiles)
            animateScale.EndScale = animateScale.EndScale with { z = animateScale.StartScale.z };
        foreach (var renderer in SceneObject.GetComponentsInChildren<Renderer>())
            Markers.SetSpread(renderer, cone);
    }

    private void Aim(Spell spell, ConeSpellSettings cone, Vector3 wizard)
    {
        var fromWizard = cone.ConeSource == ConeSpellSettings.ConeSourceEnum.Wizard;
        if ((fromWizard ? spell.CastPosition : spell.SingleTarget?.Position)?.ToWorldPosition(0) is { } aimed)
        {
            Transform.Forward = aimed - wizard;
            Transform.Position = fromWizard ? wizard : aimed;
        }

        if (cone.OrientConeForward)
            Transform.Forward = Vector3.Right;
    }
}
