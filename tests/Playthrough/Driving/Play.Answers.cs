using System.Linq;

namespace Gloamcraft.Playthrough;

/// <summary>Finds buttons that look enabled and do nothing.</summary>
public sealed partial class Play
{
    private const int MostStepsBack = 4;

    /// <summary>Toasts for the previous button must be gone.</summary>
    private const double SecondsBetweenButtons = 8;

    [Step("answers", "clicks each button of the page or popup on top; a button after which nothing changes ends the run")]
    public Play ExpectAnswers()
    {
        var place = Sight.Place;
        // The way out of the page would end the search. The largest button comes first, since others may change what it does.
        var buttons = Sight.Seen().Where(part => part is ButtonZl && Sight.CanBePressed(part) && !IsWayOut(part))
            .OrderByDescending(button => button.Width * button.Height).Select(Sight.NameOf).Distinct().ToList();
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
        // Parts that come and go by themselves are no answer.
        first.SymmetricExceptWith(second);
        after.SymmetricExceptWith(second);
        after.ExceptWith(first);
        for (var steps = 0; Sight.Place != place && steps < MostStepsBack; steps++)
            Back().Step(1);
        return after.Count > 0;
    }

    /// <summary>Countdowns differ in their digits only.</summary>
    private static HashSet<string> WhatIsSeen() =>
    [
        Sight.Place,
        .. Sight.Seen().Select(part =>
            $"{Sight.NameOf(part)} {string.Concat(Sight.WordsOf(part).Where(letter => !char.IsDigit(letter)))} {part.Sprite?.SpriteName}"),
    ];
}
