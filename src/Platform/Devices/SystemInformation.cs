using System.Globalization;
using System.IO;
using System.Runtime.InteropServices;
using System.Text;

namespace Gloamcraft.Platform;

/// <summary>Information about this machine.</summary>
public static class SystemInformation
{
    private static string? deviceId;

    public static string OperatingSystem => RuntimeInformation.OSDescription;
    public static string DeviceModel => $"{RuntimeInformation.OSArchitecture} desktop";
    public static int ProcessorCount => Environment.ProcessorCount;
    public static string ProcessorType => RuntimeInformation.ProcessArchitecture.ToString();

    /// <summary>In megahertz. 0 means unknown.</summary>
    public static int ProcessorFrequency => 0;

    /// <summary>In megabytes.</summary>
    public static int MemorySize => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    /// <summary>From 0 to 1. -1 means unknown.</summary>
    public static float BatteryLevel => -1;

    /// <summary>0 means unknown.</summary>
    public static int BatteryStatus => 0;

    /// <summary>The English name of the system's language, such as "German" or "ChineseSimplified".</summary>
    public static string Language => NameOf(CultureInfo.CurrentUICulture);

    /// <summary>A random id of this installation, which is generated once and stored.</summary>
    public static string DeviceId => deviceId ??= FindDeviceId(Host.Options.DataFolder);

    internal static void Forget() => deviceId = null;

    internal static string NameOf(CultureInfo culture)
    {
        if (culture.TwoLetterISOLanguageName == "zh")
        {
            return culture.Name.Contains("Hant") || culture.Name is "zh-TW" or "zh-HK" or "zh-MO"
                ? "ChineseTraditional"
                : "ChineseSimplified";
        }

        if (culture.TwoLetterISOLanguageName is "iv" or "")
            return "English";
        while (!culture.IsNeutralCulture && culture.Parent.Name.Length > 0)
            culture = culture.Parent;
        return culture.EnglishName;
    }

    private static string FindDeviceId(string folder)
    {
        var path = Path.Combine(folder, "device-id");
        var id = Guid.NewGuid().ToString("N");
        if (folder.Length == 0)
            return id;
        try
        {
            if (File.Exists(path) && File.ReadAllText(path).Trim() is { Length: > 0 } kept)
                return kept;
            PrivateFile.CreateFolder(folder);
            // The file must be private, because a guest logs in with this id.
            using var file = PrivateFile.Create(path);
            file.Write(Encoding.ASCII.GetBytes(id));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"The name of this installation could not be kept: {error.Message}");
        }
        return id;
    }
}
