using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>Recognises device ids that many devices share, so that they aren't used for guest accounts.</summary>
[InjectInstantiator(InjectionOrder.Util)]
public class GuestSettings : NSettings<GuestSettings>
{
    private const int ShortestSerial = 8;
    private const string Digits = "0123456789ABCDEF";

    /// <summary>
    /// Placeholders that manufacturers use instead of a serial number: one repeated digit, consecutive digits, and words.
    /// </summary>
    private static readonly HashSet<string> FixedBadSerialIds = [
        .. Digits.SelectMany(static digit => new[] { 8, 10, 12, 16, 20 }.Select(length => new string(digit, length))),
        "0123456789", "0123456789ABCDEF", "1234567890", "12345678", "123456789", "1234567890ABCDEF",
        "123456789ABCDEF", "0987654321", "87654321", "00000000000000001", "1234567812345678", "Unavailable", "unavailable",
        "unknown!", "Default0string", "Default string", "To be filled by O.E.M.", "MSM8225QSKUD", "MSM8625QSKUD", "emulator",
        "Not Specified", "System Serial Number", "Not Available", "0x0000000000", "00:00:00:00:00:00", "nullnull",
        "Not Applicable", "Serial Number", "Chassis Serial Number", "1234567890123456", "0123456789012345",
    ];

    private static readonly HashSet<string> FixedBadAndroidIds = [
        .. Digits.ToLowerInvariant().SelectMany(static digit =>
            new[] { 8, 12, 15, 16, 32 }.Select(length => new string(digit, length))),
        "9774d56d682e549c", "0123456789abcdef", "123456789abcdef", "1234567890abcdef", "1234567890123456", "fedcba9876543210",
        "abcdef0123456789", "abcdefabcdefabcd", "deadbeefdeadbeef", "00000000-0000-0000-0000-000000000000",
        "Unavailable", "undefined",
        "android_id", "emulator", "00:00:00:00:00:00", "02:00:00:00:00:00", "0000000000000001",
    ];

    public string[]? BadSerialIdsArray { get; set; }
    public string[]? BadAndroidIdsArray { get; set; }
    public int RetryAutoLinkingDaysCount { get; set; } = 3;

    public bool IsSerialBad(string? serial) => IsBad(serial, FixedBadSerialIds, BadSerialIdsArray);

    public bool IsAndroidIdBad(string? androidId) => IsBad(androidId, FixedBadAndroidIds, BadAndroidIdsArray);

    private static bool IsBad(string? id, HashSet<string> known, string[]? more) =>
        string.IsNullOrWhiteSpace(id) || id.Length < ShortestSerial || known.Contains(id) || more?.Contains(id) == true;
}
