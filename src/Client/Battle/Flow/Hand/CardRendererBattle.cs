using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>
/// The touch behaviour of all cards in a battle: it plays sounds, informs the casting controller and records the touch for
/// replays.
/// </summary>
public class CardRendererBattle : CardRendererSelectable
{
    /// <summary>In seconds. A shorter drag that ends outside the battlefield is treated as a tap.</summary>
    private const double LongestFlick = 0.15;

    private double timeDragStart;

    public WizardPlayer? Wizard => Card?.Wizard;

    protected static bool IsSpectating => BattleMaster.Instance.IsSpectating;

    protected static BattleSpellcastingController? Casting => BattleSpellcastingController.Instance;

    protected static void PostUnlessBattleEnded(string audioEvent)
    {
        if (!BattleMaster.Instance.BattleHasEnded)
            AudioSystem.PostEvent(audioEvent);
    }

    protected override void OnSelectionChanged()
    {
        base.OnSelectionChanged();
        if (Selected)
            PostUnlessBattleEnded("UI_INGAME_DECK_ZOOM_UP");
        else if (Casting is { IsOverBattlefield: false })
            PostUnlessBattleEnded("UI_INGAME_DECK_ZOOM_DOWN");
        if (Selected && !IsSpectating)
            Wizard?.ScheduleCardInteraction(Card, (int)InteractionScheduler.InteractionType.TapToggleCard);
    }

    protected override void OnDragStarted(DragStartedEventArgs args)
    {
        if (IsSpectating)
            return;
        base.OnDragStarted(args);
        Casting?.OnDragStarted(this);
        timeDragStart = Clock.RealTime;
        Selected = true;
        PostUnlessBattleEnded("UI_INGAME_DECK_UNLATCH");
    }

    protected override void OnDragEnded(DragEndedEventArgs args)
    {
        if (IsSpectating)
            return;
        base.OnDragEnded(args);
        Casting?.OnDragEnded(this);
        if (Clock.RealTime - timeDragStart > LongestFlick || Casting is { IsOverBattlefield: true })
            Selected = false;
    }
}
