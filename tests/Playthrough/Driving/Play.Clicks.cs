using System.IO;
using System.Linq;
using Gloamcraft.Protocol;
using Gloamcraft.Server;

namespace Gloamcraft.Playthrough;

/// <summary>Finds buttons at which several fast clicks cause more than a single one.</summary>
public sealed partial class Play
{
    /// <summary>How many components of the same kind are clicked on a screen, such as the items of a list.</summary>
    private const int MostOfAKind = 2;

    /// <summary>The time in seconds from one press to the next.</summary>
    private const double ShortestPause = 0.1, LongestPause = 0.6;

    private const double SecondsOfEffects = 5;
    private const int LongestReveal = 200;

    [Step("clicks SEED COUNT",
        "clicks COUNT parts of the gallery once, and then quickly two or three times, which must cause no more (needs --cheats)")]
    public Play ClickRepeatedly(int seed, int count)
    {
        var random = new Random(seed);
        Wait("MainMenu").Won(2).GiveChest("Gold", "Ready").EnterGuild();
        LiveEventModel.Instance.StartEvent(null);
        Home().Until(() => LiveEventModel.Instance.IsActive, "the event to begin").StopServer();
        var saved = Directory.CreateDirectory(Path.Combine(DataFolder, "saved")).FullName;
        CopyServer(DataFolder, saved);
        StartServer();

        List<string> faults = [];
        HashSet<string> seen = [];
        var screens = new Queue<(string Name, Action Open)>(Screens(random).OrderBy(_ => random.Next()));
        while (count > 0 && screens.TryDequeue(out var screen))
        {
            Restart(screen.Open);
            // The tools of "--cheats" log in again.
            if (!seen.Add(WhatCanBePressed()) || Sees("Tools/Version"))
                continue;
            foreach (var (name, point) in ChooseParts(random, seen).Take(count))
            {
                count--;
                var once = EffectsOf(screen.Open, point, 1, LongestPause);
                if (PopupManager.Instance.IsAnyPopupOpened)
                {
                    var behind = screen.Open + (() => Tap(point).AwaitEffects());
                    screens.Enqueue(($"{screen.Name} > {name}", behind));
                }
                var clicks = random.Next(2, 4);
                var pause = ShortestPause + (LongestPause - ShortestPause) * random.NextDouble();
                var more = ClientState.Without(EffectsOf(screen.Open, point, clicks, pause), once);
                // A battle or an animation may have been at another point, so the difference counts only if it occurs again.
                if (more.Count > 0)
                {
                    once = EffectsOf(screen.Open, point, 1, LongestPause);
                    more = [.. more.Intersect(ClientState.Without(EffectsOf(screen.Open, point, clicks, pause), once))];
                }
                if (more.Count > 0)
                    faults.Add($"{screen.Name}: {clicks} clicks on {name}, {pause:0.00} s apart: {string.Join(", ", more)}");
            }
        }
        Console.WriteLine($"{seen.Count} screens and parts of the header");
        return faults.Count == 0 ? this : throw new PlayException(string.Join('\n', faults));

        void Restart(Action open)
        {
            if (ChangesAskedFor().Count > 0)
            {
                StopServer();
                CopyServer(saved, DataFolder);
                StartServer();
            }
            LogInAgain().Speak("en_US").Home().FaultInjector.Clear();
            open();
        }

        // Returns the pages, popups and messages that appear, and the changes that the server is asked for.
        List<string> EffectsOf(Action open, Vector2 point, int clicks, double pause)
        {
            Restart(open);
            var former = Settle().ChangesAskedFor().Count;
            HashSet<string> shown = [];
            Framed += Look;
            // Rewards are revealed by many clicks.
            for (var taps = 0; clicks > 0 && taps < LongestReveal; taps++)
            {
                Tap(point).Step(pause - 3 * FrameTime);
                clicks -= IsRevealing ? 0 : 1;
            }
            AwaitEffects();
            if (IsRevealing)
                Reveal().AwaitEffects();
            Framed -= Look;
            // Cheats are meant to be repeated.
            var changes = ChangesAskedFor().Skip(former).Where(change => !change.IsCheat);
            return [.. shown, .. changes.Select(change => change.GetType().Name)];

            void Look()
            {
                shown.Add($"page {MainMenuController.Instance?.CurrentScreenIndex}");
                shown.UnionWith(PopupManager.Instance.OpenedPopups.Where(popup => popup.Alive()).Select(popup => popup.Name));
                if (Toaster.IsShowing)
                    shown.UnionWith(VisibleGui.Components().Where(part => part.Name == "ToastZL").Select(VisibleGui.TextIn));
            }
        }
    }

    private void AwaitEffects()
    {
        for (var waited = 0.0; waited < SecondsOfEffects; waited += IdleFrameTime)
            Frame(IdleFrameTime);
    }

    /// <summary>Returns every page, every popup above some page, a battle and its result.</summary>
    private IEnumerable<(string Name, Action Open)> Screens(Random random)
    {
        for (var page = 0; page < Pages.Length; page++)
            yield return (Pages[page], Turn(page));
        for (var popup = 0; popup < Gallery.InTheMenu.Count; popup++)
            yield return ($"popup {popup}", Above(random.Next(Pages.Length), Gallery.InTheMenu[popup]));
        for (var popup = 0; Guilds.IsInGuild && popup < Gallery.InAGuild.Count; popup++)
            yield return ($"guild's popup {popup}", Above(Array.IndexOf(Pages, "Navigation/Guilds"), Gallery.InAGuild[popup]));
        yield return ("live event", Above(0, () => LiveEventScreen.Show()));
        yield return ("battle", () => Battle().Step(3));
        yield return ("result",
            () => Battle().Win().Until(() => PopupManager.Instance.TopPopupAddon is BattleEndedPopup, "the result").Step(3));

        // Some pages can only be reached from the one before.
        Action Turn(int page) => () =>
        {
            foreach (var tab in Pages[..(page + 1)])
                Tap(tab).Step(0.5);
        };

        Action Above(int page, Action show) => Turn(page) + show
            + (() => Until(() => PopupManager.Instance.IsAnyPopupOpened, "a popup").Step(2.5));
    }

    /// <summary>The header is the same on all pages, so its parts are chosen only once.</summary>
    private static List<(string Name, Vector2 Point)> ChooseParts(Random random, HashSet<string> seen) =>
    [
        .. VisibleGui.Components()
            .Where(part => VisibleGui.CanBePressed(part) && (!IsInHeader(part) || seen.Add(VisibleGui.NameOf(part))))
            .GroupBy(part => (part.Parent?.Name, part.GetType(), part.Sprite?.SpriteName))
            .SelectMany(alike => alike.OrderBy(_ => random.Next()).Take(MostOfAKind))
            .Select(part => (VisibleGui.NameOf(part), VisibleGui.PressablePoint(part)!.Value)),
    ];

    /// <summary>Digits are left out, so that screens with other numbers count as the same.</summary>
    private static string WhatCanBePressed() => string.Concat(string.Join('\n', VisibleGui.Components()
        .Where(part => VisibleGui.CanBePressed(part) && !IsInHeader(part))
        .Select(part => VisibleGui.NameOf(part) + (part is ButtonZl ? VisibleGui.TextIn(part) : "")).Order().Distinct()
        .Prepend(VisibleGui.Place)).Where(letter => !char.IsDigit(letter)));

    private static bool IsInHeader(NComponent part) => part.IsChildOf(ApplicationHeaderController.Instance?.MyComponent);

    /// <summary>Leaves out the client's availability, which it reports by itself.</summary>
    private List<Operation> ChangesAskedFor()
    {
        var operations = Operation.Of(ServerType.Gameworld);
        return
        [
            .. FaultInjector.Steps.Where(step => step.Server == "world" && step.Code != Handlers.SetUsersAvailability.Code)
                .Select(step => operations.GetValueOrDefault(step.Code)).OfType<Operation>()
                .Where(operation => operation is { OnlyReads: false, IsAnswered: true }),
        ];
    }

    private static void CopyServer(string from, string to)
    {
        foreach (var old in Directory.GetFiles(to, "server.db*"))
            File.Delete(old);
        foreach (var file in Directory.GetFiles(from, "server.db*"))
            File.Copy(file, Path.Combine(to, Path.GetFileName(file)));
    }
}
