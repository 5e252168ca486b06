namespace Gloamcraft.Platform;

/// <summary>Messages that a server sends to the device.</summary>
public interface IPushMessages
{
    /// <summary>The address of this device for push messages, or null.</summary>
    string? Token { get; }
}

internal sealed class NoPushMessages : IPushMessages
{
    public string? Token => null;
}
