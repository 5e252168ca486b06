using System.Globalization;

namespace Gloamcraft.Framework;

/// <summary>The session settings of each server, by its key.</summary>
[InjectInstantiator(InjectionOrder.Util)]
public class ServerCommunicationSettings : NSettings<ServerCommunicationSettings>
{
    protected SessionSettings DefaultSessionSettings = InjectionMapper.HasInstantiator<SessionSettings>()
        ? InjectionMapper.Instantiate<SessionSettings>()
        : new SessionSettings();

    private readonly Dictionary<int, SessionSettings> sessions = [];

    /// <summary>A server without settings of its own has the default ones.</summary>
    public SessionSettings this[int serverType]
    {
        get => sessions.GetValueOrDefault(serverType, DefaultSessionSettings);
        protected set => sessions[serverType] = value;
    }

    /// <summary>Entries of a settings document, by server key; the others stay.</summary>
    public Dictionary<string, SessionSettings> SessionSettings
    {
        set
        {
            foreach (var (key, settings) in value)
                this[int.Parse(key, CultureInfo.InvariantCulture)] = settings;
        }
    }
}
