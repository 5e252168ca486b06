using System.Linq;

namespace Gloamcraft.Playthrough;

/// <summary>Finds buttons that look enabled and do nothing.</summary>
public sealed partial class Play
{
    private const int MostStepsBack = 4;

    /// <summary>Long enough for the toasts of the previous button to disappear.</summary>
    private const double SecondsBetweenButtons = 8;

    [Step("answers", "clicks each button of the page or popup on top; a button after which nothing changes ends the run")]
    public Play ExpectAnswers()
    {
        var place = VisibleGui.Place;
        // Buttons that leave the page are skipped, because they would end the search. The largest button comes first, because
        // others may change what it does.
        var buttons = VisibleGui.Components().Where(part => part is ButtonZl && VisibleGui.CanBePressed(part) && !IsWayOut(part))
            .OrderByDescending(button => button.Width * button.Height).Select(VisibleGui.NameOf).Distinct().ToList();
        var silent = buttons.FindAll(button => CanPress(button) && !IsAnswered(button, place));
        return silent.Count == 0 ? this : throw new PlayException($"Nothing answers {string.Join(", ", silent)} in {place}.");
    }

    private static bool IsWayOut(NComponent button) =>
        button.Name == "Close" || button.IsChildOf(ApplicationHeaderController.Instance?.MyComponent);

    private bool IsAnswered(string button, string place)
    {
        Step(SecondsBetweenButtons);
        var first = WhatIsSeen();
        Step(1);
        var second = WhatIsSeen();
        Tap(button).Step(1);
        var after = WhatIsSeen();
        // Components that appear and disappear by themselves are no reaction to the button.
        first.SymmetricExceptWith(second);
        after.SymmetricExceptWith(second);
        after.ExceptWith(first);
        for (var steps = 0; VisibleGui.Place != place && steps < MostStepsBack; steps++)
            Back().Step(1);
        return after.Count > 0;
    }

    /// <summary>Digits are left out, because countdowns change them.</summary>
    private static HashSet<string> WhatIsSeen() =>
    [
        VisibleGui.Place,
        .. VisibleGui.Components().Select(part =>
            $"{VisibleGui.NameOf(part)} {string.Concat(VisibleGui.TextOf(part).Where(letter => !char.IsDigit(letter)))} "
            + part.Sprite?.SpriteName),
    ];
}
