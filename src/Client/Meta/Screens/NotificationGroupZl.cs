namespace Gloamcraft.Client;

/// <summary>A badge that counts what is new at a place of the game. Its data is a <see cref="NotificationType"/>.</summary>
[Shell]
public partial class NotificationGroupZl : NRenderer
{
    /// <summary>The player looked there.</summary>
    [Shell]
    public void OnViewed()
    {
    }
}
