using System.Globalization;

namespace Gloamcraft.Framework;

/// <summary>The session settings of each server by its key.</summary>
[InjectInstantiator(InjectionOrder.Util)]
public class ServerCommunicationSettings : NSettings<ServerCommunicationSettings>
{
    protected SessionSettings DefaultSessionSettings = InjectionMapper.HasInstantiator<SessionSettings>()
        ? InjectionMapper.Instantiate<SessionSettings>()
        : new SessionSettings();

    private readonly Dictionary<int, SessionSettings> sessions = [];

    /// <summary>Returns the default settings for a server without its own.</summary>
    public SessionSettings this[int serverType]
    {
        get => sessions.GetValueOrDefault(serverType, DefaultSessionSettings);
        protected set => sessions[serverType] = value;
    }

    /// <summary>Setting it adds the entries of a settings document by server key. Other entries are kept.</summary>
    public Dictionary<string, SessionSettings> SessionSettings
    {
        set
        {
            foreach (var (key, settings) in value)
                this[int.Parse(key, CultureInfo.InvariantCulture)] = settings;
        }
    }
}
