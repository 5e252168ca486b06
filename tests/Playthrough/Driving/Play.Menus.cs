/*
 * Leads the game back to its main screen, where steps such as Practice begin. In each round Home
 * goes back from one popup or presses the home button, until IsAtHome holds.
 */
namespace Gloamcraft.Playthrough;

public sealed partial class Play
{
    [Step("home", "closes all popups, and returns to the main screen")]
    public Play Home()
    {
        const int MostPopups = 20;
        Until(() => MainMenuController.Instance != null, "the menu").Step(0.5);
        // The limit ends the loop if a popup refuses to close; Until then waits up to 60 s and
        // throws.
        for (var tries = 0; tries < MostPopups && !IsAtHome(); tries++)
        {
            var popup = PopupManager.Instance.TopPopup;
            (popup != null ? Back() : Maybe("Navigation/Home")).Step(0.5);
            // A few popups ignore the back key and react only to their own buttons.
            if (popup.Alive() && popup == PopupManager.Instance.TopPopup)
                Maybe(popup.Name + "/Close");
        }
        return Until(IsAtHome, "the main screen");
    }

    [Step("practice", "starts a practice from the deck editor")]
    public Play Practice() => Home().Tap("MainScreen/Deck").Tap("Page/Practice").Tap("Fight");

    private bool IsAtHome() => CanPress("MainScreen/Battle") && MainScreenActionMutex.Instance!.CanAcquireMutex;
}
