namespace Gloamcraft.Protocol;

/// <summary>The servers to which a client connects. Each has its own session.</summary>
public abstract class ServerType
{
    public const int Overseer = 1000;
    public const int Gameworld = 1001;
    public const int VorhaleAnalytics = 1002;
    public const int Chat = 1003;
}

public abstract class ServerTypeZL : ServerType
{
    /// <summary>The server of the current online battle.</summary>
    public const int WizardBattleServer = 2;
}
