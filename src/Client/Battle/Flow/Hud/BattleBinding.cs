using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>Connects the controllers and lists of the GUI with the current battle.</summary>
internal static class BattleBinding
{
    public static GeneralBattleSettings Settings => Game.Settings.GeneralBattleSettings!;

    public static WizardPlayer? Player(bool opponent) =>
        opponent ? BattleMaster.Instance.OpponentPlayer : BattleMaster.Instance.UserPlayer;

    /// <summary>
    /// Calls the handler for the current state of the battle, and those for all later states while the follower exists.
    /// </summary>
    public static void FollowBattle(
        SceneBehaviourProxy follower, Action initialized, Action? started = null, GenericEventListener? ended = null)
    {
        var master = BattleMaster.Instance;
        Follow(BattleState.BattleInitialized, BattleEvents.BattleInitialized, _ => initialized());
        Follow(BattleState.BattleStarted, BattleEvents.BattleStarted, _ => started?.Invoke());
        Follow(BattleState.BattleEnded, BattleEvents.BattleEnded, args => ended?.Invoke(args));

        void Follow(BattleState state, EventType milestone, GenericEventListener handler)
        {
            if (master.State == state)
                handler(BattleModel.Instance.LastBattleInfo!);
            follower.SafeSubscribe(master, milestone, handler);
        }
    }

    public static void Rebind(
        ref WizardPlayer? bound, WizardPlayer? wanted, Action<WizardPlayer> leave, Action<WizardPlayer> join)
    {
        if (wanted == bound)
            return;
        if (bound != null)
            leave(bound);
        bound = wanted;
        if (wanted != null)
            join(wanted);
    }
}
