namespace Gloamcraft.Framework;

/// <summary>A note that the device shall show while the program does not run.</summary>
/// <param name="Seconds">From now.</param>
/// <param name="Screen">The activation path that the program gets when the player opens it by this note.</param>
public readonly record struct LocalNotificationData(
    int Id, string Title, string Message, int Seconds, string Campaign, string Medium, string Screen, string Icon,
    bool IsExact = false, bool AllowWhileIdle = false);
