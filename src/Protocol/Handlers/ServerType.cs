namespace Gloamcraft.Protocol;

/// <summary>The servers that a client talks to; each has a session of its own.</summary>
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
