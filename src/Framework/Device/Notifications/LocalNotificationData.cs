namespace Gloamcraft.Framework;

/// <summary>A notification that the device shows while the program is not running.</summary>
/// <param name="Seconds">The delay from now.</param>
/// <param name="Screen">The activation path that the program gets when the player opens it by this notification.</param>
public readonly record struct LocalNotificationData(
    int Id, string Title, string Message, int Seconds, string Campaign, string Medium, string Screen, string Icon,
    bool IsExact = false, bool AllowWhileIdle = false);
