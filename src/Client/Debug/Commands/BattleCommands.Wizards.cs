using Gloamcraft.Battle;

namespace Gloamcraft.Client;

public static partial class BattleCommands
{
    public enum WizardAction { Attack, CastCommon, CastRare, CastEpic, CastLegendary, Death, Cheer }

    /// <summary>Plays the action on the left wizard. The last two actions end the battle.</summary>
    [ExecutableCommand]
    public static void DoWizardAction(WizardAction action)
    {
        var field = Field;
        if (action is WizardAction.Death or WizardAction.Cheer)
            field.KillWizard(action == WizardAction.Death ? CreepOwner.LeftPlayer : CreepOwner.RightPlayer);
        else
            Perform(Master.ViewController?.GetWizard(CreepOwner.LeftPlayer), action);
    }

    /// <summary>Only informs the view of the left wizard. The battle continues.</summary>
    public static void EndBattle(bool won)
    {
        if (Running is not { } battle)
            return;
        var end = new BattleEndArgs(battle, won ? CreepOwner.LeftPlayer : CreepOwner.RightPlayer);
        Master.ViewController?.GetWizard(CreepOwner.LeftPlayer)?.OnBattleEnded(end);
    }

    private static void Perform(CreepView? view, WizardAction action)
    {
        if (view?.Creep is not WizardCreep wizard)
            return;
        view.Animator?.SetTrigger(action switch
        {
            WizardAction.Attack => WizardTriggers.BasicAttack,
            WizardAction.CastCommon => WizardTriggers.CastCommon,
            WizardAction.CastRare => WizardTriggers.CastRare,
            _ => WizardTriggers.CastEpic,
        });
        var sound = action == WizardAction.Attack ? AudioEvents.WizardProjectileCharge : AudioEvents.WizardSpecialAttack;
        sound.Post(wizard.WizardType, view.SceneObject);
        if (action == WizardAction.CastLegendary)
            AudioEvents.VOWizardSpecial.Post(wizard.WizardType, view.SceneObject);
    }
}
