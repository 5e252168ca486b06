using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>One player's whole state, in the form in which the client gets it. Lock the player while you read or change it.</summary>
internal sealed class Player(WizardLoginResponse state, Wallet wallet)
{
    public WizardLoginResponse State => state;
    public Wallet Wallet => wallet;
    public UserInfo Info => state.userInfo!;
    public long Id => Info.userId;

    /// <summary>The player's session at the game world.</summary>
    public ClientSession? Session { get; set; }

    /// <summary>Proves to the battle server that a message is this player's; another one for each login.</summary>
    public long Secret { get; set; }

    public AvailabilityStatus Availability { get; set; }
    public bool IsOnline => Session is { IsConnected: true };

    public void Push(int handlerCode, object message) => Session?.Push(handlerCode, message);
}
