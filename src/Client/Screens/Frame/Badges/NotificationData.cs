/*
 * Describes a badge as a plain value. Where a number is given, visibility follows from it: 3 is
 * shown, while 0 or less is hidden.
 */
namespace Gloamcraft.Client;

/// <summary>The contents of a badge. A badge without an amount is hidden.</summary>
public record struct NotificationData(string SpriteName, string Amount, bool HasAmount)
{
    private const string Red = "ui_ntf_badge";
    private const string Green = "ui_notification_green";

    public static NotificationData Empty => new("", "", false);

    public static NotificationData GetRed(int amount) => new(Red, amount.ToStringLookup(), amount > 0);

    public static NotificationData GetGreen(int amount) => new(Green, amount.ToStringLookup(), amount > 0);

    /// <summary>
    /// There is no number to derive visibility from, so it is always shown.
    /// </summary>
    public static NotificationData ExclamationMark() => new(Red, "!", true);

    /// <summary>
    /// Changes only the copy it is called on, because this is a struct.
    /// </summary>
    public void SetAmount(int amount)
    {
        Amount = amount.ToStringLookup();
        HasAmount = amount > 0;
    }

    public void SetRedBg() => SpriteName = Red;

    public void SetGreenBg() => SpriteName = Green;
}
