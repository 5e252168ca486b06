using System.Collections;
using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>
/// The base of the scripts of the six tutorial battles. They consist of waves of enemies, each followed by a pause.
/// </summary>
public abstract class ScriptedBattle : CastSpellTutorial, ICheckedContent
{
    protected const SpellType Skeletons = SpellType.SpawnUnit_Skeleton, Barbarian = SpellType.SpawnUnit_Brute,
        Warrior = SpellType.SpawnUnit_Warrior, Archer = SpellType.SpawnUnit_Archer, Viking = SpellType.SpawnUnit_ShieldBearer,
        Abomination = SpellType.SpawnUnit_Abomination;

    [Authored] private int numEnemySkeletonsPerLane = 2;

    /// <summary>If true, an inactive player is shown where to cast a spell.</summary>
    [Authored] private bool hintsAtSpells;

    protected static Lane Top => Controller.TopLane!;
    protected static Lane Middle => Controller.MiddleLane!;
    protected static Lane Bottom => Controller.BottomLane!;
    protected static NFloat Centre => NFloat.Zero;
    protected static NFloat EnemyGate => EnemyWizard.Position.x;

    /// <summary>Every tutorial battle needs a script, because the hand would otherwise never be shown.</summary>
    void ICheckedContent.Check(Action<string> report)
    {
        var battles = Platform.Content.Load<TutorialSettings>("GameMechanics/TutorialSettings")!.TutorialBatles;
        var scripts = SceneObject.GetComponents<ScriptedBattle>();
        if (Platform.Content.Load<TutorialBattleSettings>("GameMechanics/BattleSettings/" + levelName) == null)
            report($"there is no battle '{levelName}'");
        foreach (var battle in scripts[0] == this ? battles : [])
        {
            if (!battle.IsRigged && !scripts.Exists(script => script.levelName == battle.BattleName))
                report($"the battle '{battle.BattleName}' has no script");
        }
    }

    protected static IEnumerator Wave(SpellType unit, NFloat x, Lane lane, float thenWait, int? countPerLane = null)
    {
        EnemyCastMinion(unit, new NVector2(x, lane), countPerLane);
        return WaitBattleSeconds(thenWait);
    }

    protected static IEnumerator LavaRift(float thenWait)
    {
        EnemyCastSpell(SpellType.LavaRift);
        return WaitBattleSeconds(thenWait);
    }

    /// <summary>Creates fewer skeletons than the card normally does.</summary>
    protected IEnumerator FewSkeletons(NFloat x, Lane lane, float thenWait = 0) =>
        Wave(Skeletons, x, lane, thenWait, numEnemySkeletonsPerLane);

    /// <summary>
    /// Shows the first card of the hand in large size until the player has read its description, if no earlier battle
    /// contained it. If the player has already selected a card, nothing is shown.
    /// </summary>
    protected IEnumerator PresentNewCard()
    {
        // This waits until the title of the battle has disappeared, because it would cover the card.
        while (PopupManager.Instance.TopPopupAddon is BattleEndedPopup)
            yield return null;
        if (!Casting.NoCardSelected || Casting.IsDragging || Casting.NextCardRenderer is not { } presenter
            || Wizard.CardsInHand.Cards is not [{ Settings: { } card }, ..]
            || Model.TutorialSettings!.TutorialBatles.TakeWhile(battle => battle.BattleName != levelName)
                .Any(battle => battle.BattleSettings!.userCards.Exists(known => known.SpellType == card.SpellType)))
        {
            yield break;
        }
        var landed = new RoutineSemaphore(1);
        presenter.ShowNewCard(card.SpellType, landed.Notify);
        yield return TapToContinue();
        presenter.End();
        yield return landed;
        ResumeBattle();
    }

    /// <summary>Shows the lesson of the battle above the lanes for some time. A player who has lost reads it again.</summary>
    protected void Advise()
    {
        if (Model.CurrentTutorialBattle is { } battle)
            GoodJobHint(battle.AdviceKey, delay: 1, linger: 7, static () => TutorialBattlesHints.AdviceAnchorPoint);
    }

    protected abstract IEnumerator Script();

    protected sealed override IEnumerator TutorialFlow()
    {
        if (hintsAtSpells)
            CastSpellTutorialHint.StartHints(this);
        yield return Script();
        EndTutorial();
    }
}
