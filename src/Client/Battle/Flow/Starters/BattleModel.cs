namespace Gloamcraft.Client;

/// <summary>Which battle the player is in or on the way to.</summary>
public partial class BattleModel : BaseModelZl<BattleModel>
{
    public static readonly EventType GameStateChanged = EventManager.CreateEventType();

    [Shell] public BattleEndArgs? LastBattleInfo => null;
    [Shell] public bool IsActiveBattle => false;

    [Shell]
    public void ClearActiveBattleStarter()
    {
    }

    /// <summary>Takes up a battle that still runs on the server. False, and nothing happens, when the model isn't ready for one.</summary>
    [Shell] public bool ReconnectToActiveBattle(string battleId) => false;

    /// <summary>The battle's scene stands.</summary>
    [Shell]
    public void NotifyBattleSceneLoaded(Battle.BattleSimulator? simulator)
    {
    }
}
