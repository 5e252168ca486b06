namespace Gloamcraft.Battle;

/// <summary>The result of a battle. The client's class with the same name adds the player's rewards.</summary>
public class BattleEndArgs : EventArgs
{
    public BattleEndArgs(BattleSimulator simulator, CreepOwner winner)
        : base(simulator, true, true)
    {
        Simulator = simulator;
        BattleId = simulator.BattleData.Id;
        Winner = winner;
        BothWizardsFell = simulator.Controller.GetWizard(winner) is { } wizard && wizard.CurrentHealth <= NFloat.Zero;
        LoserSurrendered = simulator.CurrentTick?.PlayerThatSurrendered == CreepOwnerUtil.GetOpposite(winner);
        if (simulator.UserPlayer == null)
            return;
        UserIsWinner = winner == simulator.UserPlayerOwner;
        WasOvertime = simulator.Controller.OvertimeModel.IsInOvertime;
        ReadKind(simulator.BattleData);
    }

    /// <summary>Creates a result without a battle.</summary>
    protected BattleEndArgs()
        : base(null, false, false)
    {
    }

    public BattleSimulator? Simulator { get; }
    public string BattleId { get; set; } = "";
    public CreepOwner Winner { get; set; }

    /// <summary>Both wizards lost their last health in the same tick. One of them is still the winner.</summary>
    public bool BothWizardsFell { get; }

    /// <summary>The loser left an online battle, or a recorded one.</summary>
    public bool LoserSurrendered { get; }

    public bool UserIsWinner { get; set; }
    public bool WasOvertime { get; set; }

    public bool HasRewards { get; set; }
    public bool IsTutorial { get; set; }
    public bool IsMultiplayer { get; set; }
    public bool IsLiveEvent { get; set; }
    public bool IsPractice { get; set; }
    public bool IsReplay { get; set; }
    public bool IsGuildChallenge { get; set; }

    private void ReadKind(BattleInitializationData data)
    {
        HasRewards = data.HasRewards;
        IsTutorial = data.IsTutorial;
        IsMultiplayer = data.IsMultiplayer;
        IsLiveEvent = data.IsLiveEventBattle;
        IsPractice = data.IsPractice;
        IsReplay = data.IsReplay;
        IsGuildChallenge = data.GameType == BattleType.GuildChallenge;
    }
}
