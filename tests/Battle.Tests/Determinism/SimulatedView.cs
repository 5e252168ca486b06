using System.Linq;

namespace Gloamcraft.Battle.Tests;

/// <summary>
/// Reads the battle like a client that shows it: it saves values for interpolation, asks for positions, and aims every card in
/// the hand. None of this may change the battle.
/// </summary>
internal class SimulatedView : IViewScheduler
{
    private readonly List<ViewableBattleObject> views = new();

    public override void NewObjectCreated(ViewableBattleObject view) => views.Add(view);

    public override void ObjectDeactivated(ViewableBattleObject view) => views.Remove(view);

    public void BeforeTick(BattleSimulator battle)
    {
        using var current = CurrentBattle.Enter(battle);
        for (var i = 0; i < views.Count; i++)
            views[i].SaveInterpolatedValues();
    }

    /// <summary>Aims the cards of the client's own player.</summary>
    public void AfterTick(BattleSimulator battle, WizardPlayer? player, IEnumerable<CardInfo> cards)
    {
        using var current = CurrentBattle.Enter(battle);
        foreach (var view in views)
        {
            view.InterpolatedPosition(0.3f);
            view.InterpolatedTimeSinceInitialization();
            if (view is BaseSpell spell)
                spell.InterpolatedProgress(0.3f);
        }
        foreach (var creep in battle.Controller.AllCreeps)
            creep.HealthChanges.Clear();
        if (player == null)
            return;
        // In every tick, aim each card at another unit.
        var at = (int)battle.NumberOfTicksDone;
        foreach (var card in cards.ToList())
        {
            var place = battle.Controller.AllCreeps[at++ % battle.Controller.AllCreeps.Count].Position;
            card.CreateSpell(place, null)?.GetFailMessage();
            _ = card.CanBePlayed;
            _ = card.NextCustomCard;
            card.Settings!.ClampCastPosition(battle.Controller, player.Owner, place);
        }
    }
}
