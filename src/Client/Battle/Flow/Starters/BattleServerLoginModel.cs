namespace Gloamcraft.Client;

/// <summary>The player's login at the battle server.</summary>
public partial class BattleServerLoginModel : BaseModelZl<BattleServerLoginModel>
{
    /// <summary>Ends both ways to the battle server.</summary>
    [Shell]
    public void Kill()
    {
        SessionZl.BattleServer.Disconnect();
        UdpSession.Instance.Disconnect();
    }
}
