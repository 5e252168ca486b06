namespace Gloamcraft.Battle;

/// <summary>
/// The stages of a cast: it is scheduled here, confirmed by a tick from the server and then played by every peer.
/// </summary>
public partial class WizardPlayer
{
    /// <summary>The number of seconds before enough mana is available at which a card may already be cast.</summary>
    public virtual float CastingBufferInSeconds =>
        SettingsProvider.DefaultProvider.GeneralBattleSettings!.ManaCastBufferInSeconds;

    public virtual RandomnessProvider RandomnessProvider => Simulator.RandomnessProvider;

    /// <summary>
    /// All casts start here, whether from the user interface, a bot or a script. Returns the spell for the cast preview.
    /// </summary>
    public virtual Spell? ScheduleSpellCasting(CardInfo? card, NVector2 position)
    {
        if (Simulator.BattleHasEnded)
            return null;
        if (card == null || !card.CanBePlayed)
        {
            ReportError("card == null || !card.CanBePlayed is true: " + card?.GetType().Name);
            return null;
        }
        if (AlreadyScheduled(card))
        {
            ReportError("AlreadyScheduledSpellCasting is true: " + card.GetType().Name);
            return null;
        }
        if (card.CreateSpell(position, null) is not { } spell)
            return null;
        var action = new SpellAction(spell, card, Simulator.CurrentTickDelayedBy(CastDelay(card)));
        if (!spell.CanBeCasted)
        {
            OnCardFailed(action);
            return null;
        }
        ScheduleAction(action);
        ScheduleActionOnServer(action);
        CardPlayScheduled.Dispatch(action);
        return spell;
    }

    public virtual void ScheduleActionOnServer(SpellAction action) =>
        Simulator.ActionScheduler?.ScheduleAction(action.RemoteAction);

    /// <summary>Reports to the other player and to recordings that a card was touched.</summary>
    public virtual void ScheduleCardInteraction(CardInfo? card, int interactionType)
    {
        if (card == null || Simulator.BattleHasEnded)
            return;
        Simulator.ActionScheduler?.ScheduleInteraction(new Interaction
        {
            id = DateTimeOffset.UtcNow.ToUnixTimeMilliseconds(),
            cardIndex = card.Index,
            notBeforeTick = Simulator.CurrentGameTimeMilliseconds,
            owner = card.Owner,
            type = interactionType,
        });
    }

    /// <summary>Handles a cast that the server announces before it is played.</summary>
    public virtual void ApplyImmediateAction(SpellAction action)
    {
        if (action.Card == null || !Simulator.HostServices.Host.IsSpectating)
            return;
        ScheduleAction(action);
        CardPlayScheduled.Dispatch(action);
    }

    /// <summary>Shows a message to the local player. Other kinds of players ignore it.</summary>
    public virtual void Toast(string text)
    {
    }

    public virtual void ReportError(string text) => EngineLog.Error(text);

    public void ScheduleSpellCastingOnManaTick(CardInfo card, NVector2 position) =>
        AIManaTickSpellCastingPool.Add((card, position));

    /// <summary>Plays a confirmed action, on every peer.</summary>
    public void PlayCard(SpellAction action)
    {
        var card = action.Card!;
        var scheduled = RemoveScheduledAction(card);
        if (ManaTimer.Mana < card.ManaCost)
        {
            if (scheduled != null)
                SpellCastFailed.Dispatch(scheduled);
            ReportError("Tried to play card but does not have enough mana: " + card.Title + " , current mana = " + Mana
                + " , Displayed Mana = " + DisplayedMana + " SecondsUntil = " + card.SecondsUntilAvailable);
            return;
        }
        // The user interface offers only these cards, but a modified client could send any card.
        if (!CardsInHand.Offers(card))
        {
            if (scheduled != null)
                SpellCastFailed.Dispatch(scheduled);
            return;
        }
        var position = action.Location;
        var targets = action.GetTargetList();
        var spell = card.CreateSpell(position, targets);
        if (action.Spell == null)
            KeepReachable(spell, targets, action.RemoteAction.notBeforeTick);
        card.LastCastedSpell = spell;
        if (spell == null || !Controller!.CastSpell(spell, position, Owner, targets))
        {
            if (scheduled != null)
                OnCardFailed(scheduled);
            return;
        }
        Mana -= card.ManaCost;
        card.OnPlayed();
        Controller.SignalActiveSpellsCardPayed(card);
        Controller.BattleTracker.TrackSpellCasted(card, spell);
        CardsInHand.RemoveCardFromHand(card, true);
        CardPlayed.Dispatch(action);
    }

    public void OnCardFailed(SpellAction action)
    {
        SpellCastFailed.Dispatch(action);
        ManaModfiersChanged.Dispatch();
        if (action.Spell?.GetFailMessage() is { } message)
            Toast(message);
    }

    // The time at which the cast was aimed is derived from the time for which it was scheduled. It is not exact, because the
    // cast may have waited for mana.
    private void KeepReachable(Spell? spell, List<Creep> named, long notBefore)
    {
        var general = SettingsProvider.DefaultProvider.GeneralBattleSettings!;
        var latest = notBefore - MathNFloat.CeilingToInt(LeastCastDelay * 1000);
        var earliest = latest - (long)(general.ManaCastBufferInSeconds * 1000);
        spell?.KeepReachable(named, earliest / Tick.DiscreteTickSize - 1, latest / Tick.DiscreteTickSize + 1);
    }

    private NFloat CastDelay(CardInfo card) => card.SecondsUntilAvailable + LeastCastDelay;

    private NFloat LeastCastDelay
    {
        get
        {
            var general = SettingsProvider.DefaultProvider.GeneralBattleSettings!;
            return Tick.TickDuration + (Simulator.BattleData.IsTutorial ? general.SpellDelayTutorial : general.SpellDelay);
        }
    }
}
