using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Shows a cone that starts at the wizard or at the target. It is hidden while the card cannot be cast.</summary>
public sealed class CastSpellShrapnelConeView : CastSpellView
{
    protected override void OnViewActivated()
    {
        base.OnViewActivated();
        Markers.SetRadius(Marker, (float)Spell!.SpellRadius);
        Markers.SetSpread(Marker, (ConeSpellSettings)Spell.Settings!);
    }

    protected override void OnUpdate(Spell spell, float dT)
    {
        var cone = (ConeSpellSettings)spell.Settings!;
        var fromWizard = cone.ConeSource == ConeSpellSettings.ConeSourceEnum.Wizard;
        if (!spell.CanBeCasted || !fromWizard && spell.SingleTarget == null)
        {
            PoolingData.DeactivateRenderers();
            return;
        }

        Transform.Position = (fromWizard ? spell.MyWizardPosition : spell.ViewPosition).ToWorldPosition(0);
        if (cone.OrientConeForward)
            Transform.Forward = Vector3.Right;
        else if (fromWizard)
            Transform.Forward = spell.CastPosition.ToWorldPosition(0) - Transform.Position;
        PoolingData.ActivateRenderers();
    }
}
