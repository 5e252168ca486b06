using System.Collections;
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>
/// The script of a tutorial battle. It runs only in the battle with its name, in which the player is on the left. When the
/// script has ended, the battle continues without it.
/// </summary>
public abstract partial class BattleTutorial : TutorialController
{
    [Authored] protected string levelName = "";

    private Routine? flow;
    private int currentStep;

    public string LevelName => levelName;
    public override bool CanStartTutorial => Master.Simulator?.BattleData.Id == levelName;

    protected static BattleMaster Master => BattleMaster.Instance;
    protected static BattleLogicController Controller => Master.Simulator!.Controller;
    protected static WizardPlayer Wizard => Master.UserPlayer!;
    protected static WizardPlayer AIPlayer => Master.GetWizardPlayer(CreepOwner.RightPlayer)!;
    protected static WizardCreep MyWizard => Controller.GetWizard(CreepOwner.LeftPlayer)!;
    protected static WizardCreep EnemyWizard => Controller.GetWizard(CreepOwner.RightPlayer)!;
    protected static BattleSpellcastingController Casting => BattleSpellcastingController.Instance!;
    protected static CardInHandList CardInHandList => Casting.CardInHandList;

    /// <summary>Calls are not counted: one call of <see cref="ResumeBattle"/> ends any number of pauses.</summary>
    protected static void PauseBattle()
    {
        Master.Pause();
        BattleCameraController.DisableMovement = true;
        AnimateWizards(speed: 0);
    }

    protected static void ResumeBattle()
    {
        Master.ViewController?.ShowArrows = true;
        Master.Resume();
        BattleCameraController.DisableMovement = false;
        AnimateWizards(speed: 1);
    }

    /// <summary>Resumes the battle and waits. Time during which the battle is paused again is not counted.</summary>
    protected static IEnumerator WaitBattleSeconds(float delay)
    {
        ResumeBattle();
        for (var end = Master.Timeline!.CurrentTime + delay; Master.Timeline is not { } timeline || timeline.CurrentTime < end;)
            yield return null;
    }

    /// <summary>Shows the player's hand, which is hidden until the script calls this.</summary>
    protected static IEnumerator ShowDeck(bool enableDraggingInstantly)
    {
        var deck = Casting.BattleDeckEntry!;
        var shown = new RoutineSemaphore(1);
        deck.StartAnimation(shown.Notify);
        yield return shown;
        deck.DraggingIsEnabled |= enableDraggingInstantly;
    }

    /// <summary>
    /// Aims at the player's oldest unit, if there is one. Like all casts of a script, it does not use the bot's hand and
    /// mana.
    /// </summary>
    protected static void EnemyCastSpell(SpellType spellType)
    {
        using var current = CurrentBattle.Enter(Master.Simulator!);
        if (Controller.AllCreeps.Find(static creep => creep.Owner != AIPlayer.Owner && !creep.IsWizardly) is { } target)
            Controller.CastSpell(EnemySpell(spellType, target.Position), target.Position, AIPlayer.Owner, null);
    }

    /// <param name="countPerLane">Replaces the number defined by the card.</param>
    protected static void EnemyCastMinion(SpellType spellType, NVector2 position, int? countPerLane = null)
    {
        using var current = CurrentBattle.Enter(Master.Simulator!);
        var spell = (SpawnUnitSpell)EnemySpell(spellType, position);
        spell.CountPerLane = countPerLane ?? spell.CountPerLane;
        Controller.CastSpell(spell, position, AIPlayer.Owner, null);
    }

    protected abstract IEnumerator TutorialFlow();

    protected void TrackStep(int battleId) => TutorialsModel.SendTutorialStepEvent(battleId, currentStep++);

    protected override void EngineStart() => StartTutorial();

    /// <summary>
    /// If the connection to the server is lost, the battle does not count. The script ends, so that it does not cover the
    /// message about this.
    /// </summary>
    protected override void EngineUpdate()
    {
        if (flow == null || PopupManager.Instance.TopPopupAddon is not SessionEndedPopup)
            return;
        StopScript();
        UnsubscribeAll();
        CardRendererSelectable.DeselectAll();
        ClearScreen();
        if (Master.BattleHasStarted)
            PauseBattle();
    }

    protected override void OnTutorialStarted()
    {
        SafeSubscribe(Master, BattleEvents.BattleEnded, OnBattleEnded);
        flow = StartRoutine(Run());
    }

    protected override void OnTutorialEnded() => StopScript();

    protected override void NotifyServerTutorialStarted()
    {
        if (Model.CurrentTutorialBattle is { } battle)
            TutorialsModel.SendTutorialEvent(Protocol.TutorialType.TutorialBattle, battle.Id);
    }

    /// <summary>Override this to subscribe to the player's actions.</summary>
    protected virtual void OnBattleStarted()
    {
    }

    private static Spell EnemySpell(SpellType spellType, NVector2 position) =>
        SpellTypeUtil.SpellSettings(spellType)!.CreateCard(AIPlayer).CreateSpell(position, null)!;

    private static void AnimateWizards(float speed)
    {
        foreach (var side in (ReadOnlySpan<CreepOwner>)[CreepOwner.LeftPlayer, CreepOwner.RightPlayer])
            Master.ViewController?.GetWizard(side).OrNull()?.Animator.OrNull()?.Speed = speed;
    }

    private static void ClearScreen()
    {
        TutorialOverlay.ClearAll();
        TutorialOverlay.HideClickBlocker();
        HintController.Instance.CloseAll(force: true);
    }

    /// <summary>Waits until the battle has started, so that no message appears above the loading screen.</summary>
    private IEnumerator Run()
    {
        while (!Master.BattleHasStarted)
            yield return null;
        if (Master.BattleHasEnded)
        {
            OnBattleEnded();
            yield break;
        }

        OnBattleStarted();
        yield return TutorialFlow();
    }

    private void OnBattleEnded()
    {
        EndTutorial();
        ClearScreen();
    }

    private void StopScript()
    {
        StopRoutine(flow);
        flow = null;
    }
}
