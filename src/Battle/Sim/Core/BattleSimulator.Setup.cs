namespace Gloamcraft.Battle;

public sealed partial class BattleSimulator
{
    public BattleSimulator(
        BattleInitializationData battleData, BattleStateListener? stateListener = null,
        IPlayerActionScheduler? actionScheduler = null, IViewScheduler? viewScheduler = null,
        BattleServices? services = null)
    {
        using var current = CurrentBattle.Enter(this);
        // The ids start at the current time, so that clients start with different ids. Received ticks raise the generator above
        // every id that they contain.
        ActionIdGenerator = new InstanceIdGenerator(DateTimeOffset.UtcNow.ToUnixTimeMilliseconds());
        BattleData = battleData;
        ActionScheduler = actionScheduler;
        HostServices = services ?? BattleServices.None;
        RandomnessProvider = new RandomnessProvider(Battle.RandomnessProvider.SeedFor(battleData.Id));
        Controller = new BattleLogicController(this, viewScheduler);
        StateListener = stateListener;
        if (battleData.LeftPlayer != null && battleData.RightPlayer != null)
            CreatePlayers(battleData.LeftPlayer, battleData.RightPlayer);
        State = BattleState.BattleInitialized;
    }

    public override IEventDispatcher? ParentEventDispatcher => HostServices.Host.EventDispatcher;

    public BattleState State
    {
        get => state;
        private set
        {
            if (state == value)
                return;
            state = value;
            if (value == BattleState.BattleInitialized)
                StateListener?.BattleInitialized();
            else if (value == BattleState.BattleStarted)
                Announce(static (listener, _) => listener.BattleStarted(), default);
        }
    }

    /// <summary>Ends the battle. Only the first call has an effect.</summary>
    public void DeclareWinner(CreepOwner winner)
    {
        if (state == BattleState.BattleEnded)
            return;
        State = BattleState.BattleEnded;
        Announce(static (listener, side) => listener.BattleEnded(side), winner);
    }

    // Listeners exist on one device only, so an exception in a listener must not interrupt the tick of this peer.
    private void Announce(Action<BattleStateListener, CreepOwner> news, CreepOwner winner)
    {
        if (StateListener == null)
            return;
        try
        {
            news(StateListener, winner);
        }
        catch (Exception exception)
        {
            NLog.FatalError("Exception of a battle's listener", exception);
        }
    }

    // The left player must be created first on every peer, because both players draw numbers from the battle's random
    // generator.
    private void CreatePlayers(PlayerInitializationData left, PlayerInitializationData right)
    {
        LeftPlayer = left.CreateWizardPlayer(this, CreepOwner.LeftPlayer);
        RightPlayer = right.CreateWizardPlayer(this, CreepOwner.RightPlayer);
        var rightIsUser = left.PlayerType is not (WizardPlayerType.HumanLocal or WizardPlayerType.Simulator)
            && right.PlayerType == WizardPlayerType.HumanLocal;
        (UserPlayer, OpponentPlayer) = rightIsUser ? (RightPlayer, LeftPlayer) : (LeftPlayer, RightPlayer);
        UserPlayerOwner = UserPlayer.Owner;
    }
}
