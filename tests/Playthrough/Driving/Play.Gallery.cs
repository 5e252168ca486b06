using System.Linq;

namespace Gloamcraft.Playthrough;

/// <summary>Opens every popup and page, and checks that all texts fit.</summary>
public sealed partial class Play
{
    private static readonly string[] Pages =
    [
        "Navigation/Home", "Navigation/Shop", "VIP", "Navigation/Guilds", "Navigation/Quests", "Friends", "Ranking",
        "Navigation/News",
    ];

    [Step("language CODE", "changes the language: en_US or vi_VN")]
    public Play Speak(string code)
    {
        LanguageModel.Instance.ChangeLanguage(LanguageUtil.FindLanguageBasedOnLocale(code)!);
        return Until(() => !LanguageModel.Instance.IsChangingLanguage, "the language").Step(0.5);
    }

    [Step("gallery FOLDER",
        "opens every popup and page, with pictures; fails if a text does not fit or is not translated (needs --cheats)")]
    public Play ShowGallery(string folder)
    {
        var flaws = TourGallery(name => Shot($"{folder}/{name}.png"));
        return flaws.Count == 0 ? this : throw new PlayException(string.Join('\n', flaws));
    }

    /// <summary>Returns the texts that don't fit, or that are not in the player's language.</summary>
    public List<string> TourGallery(Action<string> atEach)
    {
        var flaws = new List<string>();
        var count = 0;
        EnterGuild();
        // Check the pages first: they stay loaded when the language changes, and closing a popup would refresh some of them.
        foreach (var page in Pages)
        {
            Tap(page).Step(2);
            Note(page.Split('/')[^1]);
        }
        foreach (var show in Gallery.InTheMenu.Concat(Guilds.IsInGuild ? Gallery.InAGuild : []))
        {
            Home();
            Visit(show);
        }
        LiveEventModel.Instance.StartEvent(null);
        Home().Until(() => LiveEventModel.Instance.IsActive, "the event to begin");
        Visit(() => LiveEventScreen.Show());
        Home().Battle().Step(6);
        Note("Battle");
        foreach (var show in Gallery.InABattle)
            Visit(show);
        Win().Until(() => PopupManager.Instance.TopPopupAddon is BattleEndedPopup, "the result").Step(8);
        Note("Result");
        Back().Home();
        return flaws;

        void Visit(Action show)
        {
            show();
            Until(() => PopupManager.Instance.IsAnyPopupOpened, "a popup").Step(2.5);
            Note(PopupManager.Instance.TopPopup.OrNull()?.Name ?? "popup");
            while (PopupManager.Instance.TopPopupAddon is { } popup)
            {
                popup.Close(forceClose: true);
                Step(0.5);
            }
        }

        void Note(string name)
        {
            var number = $"{++count:00} {name}";
            atEach(number);
            flaws.AddRange(LayoutFaults.Find().Concat(UntranslatedTexts.Find()).Select(flaw => $"{number}: {flaw}"));
        }
    }

    /// <summary>Guilds are locked for a beginner, who enters none.</summary>
    private void EnterGuild()
    {
        if (!Guilds.IsInGuild && UserModel.Instance.Level >= GuildsModel.GuildSettings.LevelToUnlockGuilds)
            (options.Veteran ? FoundGuild("Testers") : JoinGuild()).Mates(4).Chatter(4, "Well played, friends.");
    }
}
