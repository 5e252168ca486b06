namespace Gloamcraft.Battle;

public sealed partial class Tick
{
    /// <summary>Creates the tick that contains the player actions of a lock-step tick.</summary>
    public static Tick LockStepTick(RemoteTick tick) => new(
        tick.time, tick.currentStateConsistent, tick.userSurrendered, tick.actions, tick.immediateActions, tick.interactions,
        tick.isLastTick, tick.emotes);

    /// <summary>Creates one of the three empty ticks that follow a lock-step tick.</summary>
    public static Tick FillerTick(RemoteTick tick, int step) => new(
        tick.time + step * DiscreteTickSize, tick.currentStateConsistent, tick.userSurrendered, null, null, null, false, null);

    /// <summary>
    /// Applies the contents of the tick to a battle. If one entry fails, the exception is logged and the others are still
    /// applied.
    /// </summary>
    public void Apply(BattleSimulator simulator)
    {
        ApplyActions(simulator);
        ApplyEmotes(simulator);
        ApplyImmediateActions(simulator);
        ApplyEnd(simulator);
        RaiseActionIds(simulator, Actions);
        RaiseActionIds(simulator, ImmediateActions);
    }

    public void ApplyActions(BattleSimulator simulator)
    {
        for (var i = 0; i < Count(Actions); i++)
        {
            try
            {
                var action = Actions![i];
                var player = simulator.GetWizardPlayer(action.owner)
                    ?? throw new InvalidOperationException("No player for an action of " + action.owner);
                player.CooldownQueue.Add(new SpellAction(action, player));
            }
            catch (Exception exception)
            {
                NLog.FatalError("Exception during a tick's action", exception);
            }
        }
    }

    public void ApplyEmotes(BattleSimulator simulator)
    {
        for (var i = 0; i < Count(Emotes); i++)
        {
            try
            {
                simulator.HostServices.Host.SignalBattleChatReceived(Emotes![i].owner, Emotes[i].emoteId);
            }
            catch (Exception exception)
            {
                NLog.FatalError("Exception during a tick's emote", exception);
            }
        }
    }

    /// <summary>
    /// Announces casts before the tick in which they are played. Only the battle shown on screen uses these announcements.
    /// </summary>
    public void ApplyImmediateActions(BattleSimulator simulator)
    {
        for (var i = 0; i < Count(ImmediateActions); i++)
        {
            try
            {
                var action = ImmediateActions![i];
                var player = simulator.HostServices.Host.Simulator?.GetWizardPlayer(action.owner);
                player?.ApplyImmediateAction(new SpellAction(action, player));
            }
            catch (Exception exception)
            {
                NLog.FatalError("Exception during a tick's immediate action", exception);
            }
        }
    }

    /// <summary>Shows which cards the players touched, while a recorded battle is replayed.</summary>
    public void ApplyInteractions(BattleSimulator simulator)
    {
        var host = simulator.HostServices.Host;
        if (!host.IsSpectating)
            return;
        for (var i = 0; i < Count(Interactions); i++)
            host.Simulator?.GetWizardPlayer(Interactions![i].owner)?.InteractionHappened.Dispatch(Interactions[i]);
    }

    // A replay must end with the recorded winner.
    private void ApplyEnd(BattleSimulator simulator)
    {
        try
        {
            var host = simulator.HostServices.Host;
            if (PlayerThatSurrendered != CreepOwner.UndefinedCreepOwner)
                simulator.Controller.KillWizard(PlayerThatSurrendered);
            else if (IsLastTick && host.IsSpectating && host.RecordedWinner is { } winner)
                simulator.Controller.KillWizard(CreepOwnerUtil.GetOpposite(winner));
        }
        catch (Exception exception)
        {
            NLog.FatalError("Exception during the end of a battle", exception);
        }
    }

    private static void RaiseActionIds(BattleSimulator simulator, List<RemoteAction>? actions)
    {
        for (var i = 0; i < Count(actions); i++)
            simulator.ActionIdGenerator.EnsureBiggerNextId(actions![i].actionId);
    }

    private static int Count<T>(List<T>? list) => list?.Count ?? 0;
}
