using System.Buffers.Binary;
using System.IO;
using Microsoft.Win32.SafeHandles;

namespace Gloamcraft.Framework;

/// <summary>
/// Provides the device's analytics id and the sequence number of its events. Both are stored in files of the data folder. When a
/// file can't be read or written, the error is reported and the values last only for this run.
/// </summary>
public static class AnalyticsIdsProvider
{
    /// <summary>Runs late, so that the quit event still gets a number.</summary>
    private const int QuitOrder = 10000;

    private const FileShare Sharing = FileShare.ReadWrite | FileShare.Delete;

    private static readonly NLogger Logger = new(nameof(AnalyticsIdsProvider));

    private static string? deviceGuid;
    private static long nextOrder;
    private static SafeFileHandle? orderFile;

    private static string Folder => Host.Options.DataFolder;
    private static string DeviceGuidFilePath => Path.Combine(Folder, "analytics_device_guid.txt");
    private static string NextOrderFilePath => Path.Combine(Folder, "analytics_next_order.bytes");

    public static string GetDeviceGuid() => deviceGuid ??= Load();

    public static long GetNextOrder()
    {
        deviceGuid ??= Load();
        var order = nextOrder++;
        if (Folder != "")
            SaveNextOrder();
        return order;
    }

    private static string Load()
    {
        NEngineEvents.ApplicationQuitDelegate.Subscribe(QuitOrder, Forget);
        nextOrder = 1;
        var guid = Guid.NewGuid().ToString();
        if (Folder == "")
            return guid;
        // The server would drop events as duplicates if the numbers began again under the old id.
        var keepsName = Try(OpenOrderFile, "Exception while trying to initialize analytics order value");
        if (!keepsName)
            CloseOrderFile();
        Try(() => guid = ReadOrWriteGuid(keepsName, guid), "Exception while trying to initialize analytics deviceGuid value");
        return guid;
    }

    private static string ReadOrWriteGuid(bool keepsName, string fresh)
    {
        if (keepsName && File.Exists(DeviceGuidFilePath))
            return File.ReadAllText(DeviceGuidFilePath) is { Length: > 0 } kept ? kept : fresh;
        File.WriteAllText(DeviceGuidFilePath, fresh);
        return fresh;
    }

    private static void OpenOrderFile()
    {
        if (!File.Exists(NextOrderFilePath))
        {
            CreateOrderFile();
            return;
        }
        orderFile = File.OpenHandle(NextOrderFilePath, FileMode.Open, FileAccess.ReadWrite, Sharing);
        Span<byte> bytes = stackalloc byte[sizeof(long)];
        if (RandomAccess.Read(orderFile, bytes, 0) < bytes.Length)
            throw new EndOfStreamException($"{NextOrderFilePath} is too short.");
        nextOrder = BinaryPrimitives.ReadInt64LittleEndian(bytes);
    }

    private static void SaveNextOrder()
    {
        const string Failure = "Exception while trying to re-write nextOrder to file";
        if (orderFile == null || !Try(WriteNextOrder, Failure + ", will try to create new file stream"))
            Try(CreateOrderFile, Failure + " completely failed");
    }

    private static void CreateOrderFile()
    {
        CloseOrderFile();
        Directory.CreateDirectory(Folder);
        orderFile = File.OpenHandle(NextOrderFilePath, FileMode.Create, FileAccess.ReadWrite, Sharing);
        WriteNextOrder();
    }

    /// <summary>Writes to the system's file cache without flushing, so that no frame waits for the disk.</summary>
    private static void WriteNextOrder()
    {
        Span<byte> bytes = stackalloc byte[sizeof(long)];
        BinaryPrimitives.WriteInt64LittleEndian(bytes, nextOrder);
        RandomAccess.Write(orderFile!, bytes, 0);
    }

    private static void CloseOrderFile()
    {
        orderFile?.Dispose();
        orderFile = null;
    }

    private static void Forget()
    {
        CloseOrderFile();
        deviceGuid = null;
    }

    private static bool Try(Action work, string failure)
    {
        try
        {
            work();
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Logger.FatalError(failure, error);
            return false;
        }
    }
}
