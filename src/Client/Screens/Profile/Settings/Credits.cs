using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>Shows the scrolling credits. One of the names gives gems when the player clicks on it for the first time.</summary>
public sealed class Credits : Popup
{
    private const string PopupPath = "UIPrefabs/Popups/Credits/Credits";
    private const string NamesPath = "UIPrefabs/Popups/Credits/ourPeople";
    private const int LinesBeforeNotice = 5, LinesAfterNotice = 20;
    private const float RollSeconds = 150f;

    [Authored] private List<string> LegalWording = [];
    [Authored(Required = true)] private NScrollableList ourPeople;
    [Authored(Required = true)] private NComponent title;

    private bool isClaiming;

    public override bool CanBeClosed => !isClaiming;

    internal static string HiddenName => NLocalization.Get("credits_easter_egg_name");

    public static Credits Show() => new MenuScope().Backdrop().HideHeader().Open<Credits>(PopupPath);

    public override void PerformDefaultAction()
    {
    }

    protected override void OnStart()
    {
        base.OnStart();
        ourPeople.MainPanel.DraggingEnabled = false;
        var lines = Lines();
        ourPeople.DataProvider = lines;
        ourPeople.FocusOnIndex(
            lines.Count - 1, NScrollableList.FocusPosition.Center, true, EasingFunctions.Linear, RollSeconds, () => Close());
        SafeSubscribe(ourPeople, MouseEvents.OnClick, OnListClicked);
    }

    private static string TextOf(string key) => NLocalization.Get(key);

    private List<string> Lines()
    {
        var keys = NResources.Load<string>(NamesPath)!.Trim().ReplaceLineEndings("\n").Split('\n');
        List<string> names = [.. Array.ConvertAll(keys, TextOf)];
        if (!TutorialsModel.Instance.IsTutorialFinished(TutorialType.CreditsEE))
            names.Add(HiddenName);
        names.Shuffle();
        return [.. names, .. Blank(LinesBeforeNotice), .. LegalWording.ConvertAll(TextOf), .. Blank(LinesAfterNotice)];

        static IEnumerable<string> Blank(int lines) => Enumerable.Repeat("", lines);
    }

    private void OnListClicked(EventArgs args)
    {
        if (args.OriginalTarget is NPeopleRenderer { IsHiddenName: true } line)
            ClaimReward(line);
        else
            Close(forceClose: true);
    }

    private void ClaimReward(NComponent line)
    {
        isClaiming = true;
        MyComponent.Enabled = false;
        // The currencies are shown in their place.
        CloseButton!.Visible = title.Visible = false;
        MenuScope.Of(this).CurrenciesOnly().FreezeWallet();
        var place = line.PivotPosition(0.5f, 0.5f);
        Handlers.ClaimCreditsEasterEgg.Ask(new ClaimCreditsEasterEggRequest(), answer =>
        {
            ChangeExtensions.ReportFailure(answer);
            if (answer.IsSuccess())
                TutorialsModel.Instance.MarkTutorialFinished(TutorialType.CreditsEE, sendToServer: true);
            if (this.Alive())
                OnAnswer(answer.IsSuccess(), place);
        });
    }

    private void OnAnswer(bool isClaimed, Vector3 place)
    {
        if (!isClaimed)
        {
            Close(forceClose: true);
            return;
        }
        var gems = Game.Settings.EconomySettings!.CreditsGemReward;
        AudioSystem.PostEvent("UI_ARENA_LEVELUP_SEQUENCE_START");
        // The flying icons are subtracted from the displayed number and added back when they arrive. So the gain must be added
        // first.
        ApplicationHeaderController.Instance?.AddGemAmount(gems);
        FlyingCurrency.ThrowGems(place, gems, OnGemsArrived);
    }

    private void OnGemsArrived()
    {
        if (!this.Alive())
            return;
        AudioSystem.PostEvent("UI_ARENA_LEVELUP_SEQUENCE_EXIT");
        Toaster.ToastLocalized("credits_easter_egg_claimed");
        Close(forceClose: true);
    }
}
