using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>A wizard's special attack. It is placed at the wizard and plays that wizard's sound and voice line.</summary>
public sealed class UltimateSpellView : SpellView
{
    /// <summary>Set if the template faces towards positive x instead of negative x.</summary>
    [Authored] private bool invertTransform;

    protected override void OnViewActivated()
    {
        base.OnViewActivated();
        Transform.Right = CreepOwnerUtil.BattlefieldForward(Owner).ToWorldPosition(0) * (invertTransform ? 1 : -1);
        var wizard = spell.MyWizardPlayer!.WizardType;
        AudioEvents.WizardSpecialAttack.Post(wizard, SceneObject);
        AudioEvents.VOWizardSpecial.Post(wizard, ViewController!.GetWizard(Owner).SceneObject);
    }

    protected override void SyncPosition() => Transform.Position = spell.MyWizardPosition.ToWorldPosition(0);
}
