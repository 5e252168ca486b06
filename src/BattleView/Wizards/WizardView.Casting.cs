using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

public sealed partial class WizardView
{
    /// <summary>The time in seconds by which the gesture starts before the card's effect.</summary>
    [Authored] private float castPrepDuration = 0.8f;

    /// <summary>
    /// The effect at the wizard's hands during a basic attack. It is either part of this template or a separate one.
    /// </summary>
    [Authored] private StateMachine? projectileCastEffect;

    public void DoCastAnimations(CardInfo? card, NVector2 location)
    {
        if (card?.Settings?.CastingAnimation is not { } kind || kind == SpellAnimationType.None
            || ShownBattle.Current.HasEnded)
        {
            return;
        }
        Animator?.SetTrigger(WizardTriggers.ExitAttack);
        if (kind == SpellAnimationType.Directional)
            SetDirection(location.ToWorldPosition(0) - Creep!.Position.ToWorldPosition(0));
        Animator?.SetTrigger(kind switch
        {
            SpellAnimationType.Directional => WizardTriggers.CastDirectional,
            SpellAnimationType.Rare => WizardTriggers.CastRare,
            SpellAnimationType.Epic => WizardTriggers.CastEpic,
            SpellAnimationType.PlaceSpawner => WizardTriggers.CastSpawner,
            _ => WizardTriggers.CastCommon,
        });
    }

    /// <summary>The events of a basic attack. No wizard currently attacks.</summary>
    public override void OnViewEvent(ViewEvent viewEvent)
    {
        if (ShownBattle.Current.HasEnded)
            return;
        switch (viewEvent.Type)
        {
            case ViewEventType.ProjectileArrived:
                AudioEvents.WizardProjectileHit.Post(wizardType, (viewEvent.Data as Projectile).GetSceneObject());
                break;
            case ViewEventType.ProjectileFired:
                AudioEvents.WizardProjectileFire.Post(wizardType, (viewEvent.Data as Projectile).GetSceneObject());
                break;
            case ViewEventType.AttackStart:
                Animator?.ResetTrigger(WizardTriggers.ExitAttack);
                Animator?.SetTrigger(WizardTriggers.BasicAttack);
                projectileCastEffect?.SetTrigger(VfxPoolingData.ResetId);
                AudioEvents.WizardProjectileCharge.Post(wizardType, SceneObject);
                break;
            case ViewEventType.AttackInterrupt:
                Animator?.SetTrigger(WizardTriggers.ExitAttack);
                Animator?.ResetTrigger(WizardTriggers.BasicAttack);
                break;
        }
    }

    private void PrepareCastEffect()
    {
        if (projectileCastEffect is not { SceneObject.IsTemplate: true })
            return;
        projectileCastEffect = Platform.Content.Clone(projectileCastEffect, Transform);
        projectileCastEffect.Transform.LocalPosition = Vector3.Zero;
        projectileCastEffect.Transform.LocalRotation = Quaternion.Identity;
    }

    private void OnCardPlayScheduled(SpellAction action)
    {
        var card = action.Card;
        var location = action.Location;
        if (action.TimeUntilCast <= castPrepDuration)
            DoCastAnimations(card, location);
        else
            InvokeAfterSeconds(action.TimeUntilCast - castPrepDuration, () => DoCastAnimations(card, location));
    }

    /// <summary>Positive values point away from the camera.</summary>
    private void SetDirection(Vector3 direction)
    {
        var across = direction.Normalized.z;
        Animator?.SetFloat(WizardTriggers.AttackDirection, across);
        projectileCastEffect?.SetFloat(WizardTriggers.AttackDirection, across);
    }
}
