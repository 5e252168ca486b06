namespace Gloamcraft.Platform;

/// <summary>Messages that a server sends to a device.</summary>
public interface IPushMessages
{
    /// <summary>This device's address for them; null when it has none.</summary>
    string? Token { get; }
}

internal sealed class NoPushMessages : IPushMessages
{
    public string? Token => null;
}
