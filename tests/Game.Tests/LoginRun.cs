using Gloamcraft.Server;

namespace Gloamcraft.Game.Tests;

/// <summary>A player who notes every message on the way to the menu, and confirms it.</summary>
internal sealed class LoginRun : IDisposable
{
    /// <param name="settings">The server's settings. The default is the program's own.</param>
    public LoginRun(string data, string? settings = null)
    {
        Play = Play.Start(new PlayOptions
        {
            DataFolder = data,
            Pictures = false,
            Veteran = true,
            AtServer = options => options with { GeneralSettings = settings ?? options.GeneralSettings },
        });
        Play.ForbidsDeadScreens = false;
    }

    public Play Play { get; }

    public FaultInjector FaultInjector => Play.FaultInjector;

    /// <summary>The messages that were shown.</summary>
    public List<string> Told { get; } = [];

    /// <summary>The name of the button that is pressed in popups.</summary>
    public string Answer { get; set; } = "Confirm";

    public LoginRun ToTheMenu()
    {
        // After a logout, a menu that was still loading can appear for a moment.
        Until(() => Play.Scene == "MainMenu" && LoginModel.Instance.IsLoggedIn);
        Play.Step(0.25);
        return this;
    }

    public LoginRun OutOfTheMenu() => Until(() => Play.Scene != "MainMenu");

    public LoginRun Until(Func<bool> hasHappened)
    {
        Play.Until(() => hasHappened() || Confirm(), "the login to go on", seconds: 600);
        return this;
    }

    public void Dispose() => Play.Dispose();

    private bool Confirm()
    {
        if (PopupManager.Instance.TopPopupAddon is AlertPopup { PopupIsShown: true } popup && Play.CanPress(Answer))
        {
            Told.Add(popup.MessageLabel.Label!.Text!);
            Play.Tap(Answer);
        }
        return false;
    }
}
