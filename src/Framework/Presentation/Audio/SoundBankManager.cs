using System.Collections;
using System.IO;

namespace Gloamcraft.Framework;

/// <summary>The loaded sound banks in the order in which they were loaded.</summary>
public sealed class SoundBankManager
{
    private const string HttpPrefix = "http://";

    private readonly List<BankInfo> loadedBanks = [];

    /// <summary>
    /// Loads a bank from a file or a web address and reports the result to the callback. If the bank is already loaded, nothing
    /// happens and the callback isn't called.
    /// </summary>
    public void LoadBank(string name, AudioSystem.LoadFinished? callback)
    {
        if (!loadedBanks.Exists(bank => bank.Name == name))
            MainThreadInvoker.StartRoutine(LoadBankHttp(name, callback));
    }

    public bool LoadBank(string name, byte[]? data)
    {
        try
        {
            ArgumentNullException.ThrowIfNull(data);
            var id = AudioEngine.LoadBank(name, data);
            if (id != 0)
                loadedBanks.Add(new BankInfo(name, id));
            else
                SoundEngineAudioSystem.LogToCrashReportStatic($"FLB {name} Unreadable");
            return id != 0;
        }
        catch (Exception error)
        {
            SoundEngineAudioSystem.LogToCrashReportStatic($"FLBE {name} {error.Message}");
            return false;
        }
    }

    public void UnloadBank(string name)
    {
        var index = loadedBanks.FindIndex(bank => bank.Name == name);
        if (index >= 0 && AudioEngine.UnloadBank(loadedBanks[index].Id))
            loadedBanks.RemoveAt(index);
    }

    public void UnloadAllBanks()
    {
        for (var i = loadedBanks.Count - 1; i >= 0; i--)
            UnloadBank(loadedBanks[i].Name);
    }

    private IEnumerator LoadBankHttp(string name, AudioSystem.LoadFinished? callback)
    {
        byte[]? data = null;
        if (name.Contains("://"))
        {
            // The random parameter prevents proxies from returning a cached file.
            var address = name.Contains(HttpPrefix) ? $"{name}?nocache={Random.Shared.Next()}" : name;
            var request = WebRequest.Get(address);
            yield return request;
            if (string.IsNullOrWhiteSpace(request.Error))
                data = request.Body;
        }
        else if (File.Exists(name))
        {
            data = File.ReadAllBytes(name);
        }

        callback?.Invoke(name, data != null && LoadBank(name, data));
    }

    private readonly record struct BankInfo(string Name, uint Id);
}
