using System.Text;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

public static class LiveEventCommands
{
    private const string Prefix = "LiveEvents.";

    private static LiveEventModel Model => LiveEventModel.Instance;

    [ExecutableCommand(Prefix)]
    public static void Win() => Model.AddProgressOnClient();

    [ExecutableCommand(Prefix)]
    public static void Fail() => Model.AddFailOnClient();

    [ExecutableCommand(Prefix)]
    public static string LogState() => Written(text => SceneObjectCommands.DumpObject(Model, text)) + Written(Model.LogState);

    [ExecutableCommand(Prefix)]
    public static string LogDeck() => Written(Model.LogDeck);

    [ExecutableCommand(Prefix)]
    public static void StartIllusionistEvent() =>
        Start("IllusionistChallenge", "IllusionistChallenge3", LiveEventType.CardEvent, SpellType.SpawnUnit_Illusionist);

    [ExecutableCommand(Prefix)]
    public static void StartClassicChallenge() =>
        Start("ClassicChallenge", "ClassicChallenge", LiveEventType.ClassicChallenge, default);

    [ExecutableCommand(Prefix)]
    public static void StartEventFromSettings() => Create(FromSettings(), logsOut: true);

    [ExecutableCommand(Prefix)]
    public static void StartEventFromSettingsNoLogout() => Create(FromSettings(), logsOut: false);

    [ExecutableCommand(Prefix)]
    public static void DeleteAll() => Delete(() => { });

    private static Protocol.LiveEventSettings FromSettings() => Game.Settings.LiveEventSettings!.ToProto();

    private static void Start(string name, string skin, LiveEventType type, SpellType card)
    {
        var settings = FromSettings();
        settings.eventName = name;
        settings.eventSkin = skin;
        settings.eventType = type;
        settings.specialCardSpellType = (int)card;
        Create(settings, logsOut: true);
    }

    /// <summary>The event appears after the next login.</summary>
    private static void Create(Protocol.LiveEventSettings settings, bool logsOut) =>
        Delete(() => Handlers.CreateLiveEventForTest.Ask(settings, answer =>
        {
            EngineLog.Info($"CreateLiveEventForTest returned: {answer.status}");
            if (logsOut)
                NavigationZL.Instance.Logout(deleteStorageKey: false, deleteKeychain: false);
        }));

    private static void Delete(Action then) => Handlers.DeleteLiveEventsForTest.Ask(new SimpleRequest(), answer =>
    {
        EngineLog.Info($"DeletingLiveEvent returned: {answer.status}");
        then();
    });

    private static string Written(Action<StringBuilder> write)
    {
        var text = new StringBuilder();
        write(text);
        return text.ToString();
    }
}
