using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>A wizard's special attack: it stands where the wizard does, with that wizard's sound and cry.</summary>
public sealed class UltimateSpellView : SpellView
{
    /// <summary>The template is built towards x instead of against it.</summary>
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
