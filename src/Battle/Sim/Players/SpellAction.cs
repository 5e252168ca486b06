namespace Gloamcraft.Battle;

/// <summary>One played card on its way through the lock-step protocol.</summary>
public sealed partial class SpellAction : EventArgs
{
    public readonly RemoteAction RemoteAction;

    /// <summary>Null if the index of the action does not match any card.</summary>
    public readonly CardInfo? Card;

    /// <summary>On the peer that casts the card, the spell created when the cast was scheduled.</summary>
    public readonly Spell? Spell;

    public SpellAction(RemoteAction remoteAction, WizardPlayer player) : base(player.Controller, true, true)
    {
        RemoteAction = remoteAction;
        Card = player.Deck.GetCard(remoteAction.cardIndex);
    }

    /// <summary>Assigns the next action id of the battle.</summary>
    public SpellAction(Spell spell, CardInfo card, long notBeforeTick) : base(card.Wizard!.Controller, true, true)
    {
        Spell = spell;
        RemoteAction = new RemoteAction
        {
            cardIndex = card.Index,
            owner = spell.Owner,
            location = RemoteActionUtil.ToLocation(spell.CastPosition),
            notBeforeTick = notBeforeTick,
            actionId = card.Wizard.Simulator.ActionIdGenerator.Generate(),
            spell = new() { spellType = (int)card.SpellType, level = card.LevelInfo.Level },
            manaAmount = card.ManaCost,
        };
        foreach (var target in spell.Targets)
            RemoteAction.initialTargets.Add(target.InstanceId);
        Card = card;
    }

    public int Index => RemoteAction.cardIndex;

    public NVector2 Location => RemoteActionUtil.ToNVector2(RemoteAction.location);

    /// <summary>In seconds. Negative once the time has passed.</summary>
    public float TimeUntilCast => (float)(RemoteAction.notBeforeTick - Simulator.CurrentGameTimeMilliseconds) / 1000;

    public List<Creep> GetTargetList() => RemoteActionUtil.ToTargetList(RemoteAction, Simulator);

    private BattleSimulator Simulator => Card!.Wizard!.Simulator;
}

/// <summary>Converts positions and targets between the simulation and protocol messages.</summary>
public static class RemoteActionUtil
{
    public static Protocol.Location ToLocation(NVector2 position) =>
        new() { x = position.x.RawIntRepresentation, y = position.y.RawIntRepresentation };

    /// <summary>Every peer uses only the lowest 32 bits.</summary>
    public static NVector2 ToNVector2(Protocol.Location? location) =>
        new(new NFloat((long)(int)(location?.x ?? 0)), new NFloat((long)(int)(location?.y ?? 0)));

    /// <summary>Creeps that no longer exist are skipped.</summary>
    public static List<Creep> ToTargetList(RemoteAction action, BattleSimulator simulator)
    {
        var targets = new List<Creep>();
        foreach (var id in action.initialTargets)
        {
            if (simulator.Controller.FindUnitById(id) is Creep creep)
                targets.Add(creep);
        }

        return targets;
    }
}
