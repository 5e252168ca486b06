using System.Collections;
using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>If the player wastes mana, pauses the battle and shows a spell that has a good target.</summary>
public sealed class CastSpellTutorialHint : CastSpellTutorial
{
    /// <summary>The pause after every cast.</summary>
    private static readonly TimeSpan CoolDownTime = TimeSpan.FromSeconds(10);

    private DateTime lastTimeCasted;

    protected override Vector2 HintAnchorPoint => TutorialBattlesHints.MessageAnchorPoint;

    /// <summary>A pressed pointer may be the beginning of a cast, so hints are disabled then.</summary>
    private bool HintsDisabled =>
        Master.IsPaused || DragStarted || Input.IsHeld(0) || Wizard.AlreadyScheduled(null);

    /// <summary>The hints continue until the end of the battle, even after the script has ended.</summary>
    public static CastSpellTutorialHint StartHints(BattleTutorial script)
    {
        var hints = script.SceneObject.AddComponent<CastSpellTutorialHint>();
        hints.levelName = script.LevelName;
        hints.tutorialType = TutorialType.SpellHintTutorial;
        hints.lastTimeCasted = NTime.UtcNow;
        hints.StartTutorial();
        return hints;
    }

    /// <summary>Allows the next hint to appear immediately.</summary>
    public void ResetCooldown() => lastTimeCasted = DateTime.MinValue;

    protected override IEnumerator TutorialFlow()
    {
        SafeSubscribe(Ticker.Instance, Ticker.TickEvent, CheckHintConditions);
        yield break;
    }

    protected override void OnCardPlayScheduled(SpellAction action)
    {
        base.OnCardPlayScheduled(action);
        lastTimeCasted = NTime.UtcNow;
    }

    private void CheckHintConditions()
    {
        if (!CanStartTutorial || HintsDisabled || NTime.UtcNow < lastTimeCasted + CoolDownTime
            || Wizard.CardsInHand.Cards.MaxBy(static card => card.ManaCost) is not { ManaCost: > 0 } dearest
            || dearest.ManaCost >= Wizard.DisplayedMana)
        {
            return;
        }
        // If the player has selected a card, only that card may be suggested, because a pending click will cast it.
        var chosen = CardRendererSelectable.SelectedCard;
        foreach (var card in CardInHandList.Cards)
        {
            if ((chosen == null || card == chosen) && card.Settings is { } spell
                && MiniAI.FindBestTarget(Controller, spell, onlyTheBestMoves: true) is { } target)
            {
                PauseAndShowHand(card, target);
                return;
            }
        }
    }

    private void PauseAndShowHand(CardRendererSelectable card, NVector2 target)
    {
        AnalyticsZlTracker.TutorialHintShown(nameof(CastSpellTutorialHint));
        PauseBattle();
        cardRenderer = card;
        card.Selected = true;
        SpellHint("tutorial_battle_spell_hint");
        Wizard.Mana = Math.Max(card.Card!.ManaCost, Wizard.Mana);
        ShowHand(card, target);
    }
}
