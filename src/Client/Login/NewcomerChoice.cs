namespace Gloamcraft.Client;

/// <summary>
/// Asks on the title screen, before the first tutorial battle, whether the player is new or has played before. The progress
/// bar is hidden meanwhile.
/// </summary>
public sealed class NewcomerChoice : PseudoSingleton<NewcomerChoice>
{
    [Authored(Required = true)] private NGroup buttons;
    [Authored(Required = true)] private NComponent playButton, returnButton, progressBar;

    private Action<bool>? onAnswer;

    public static void Ask(Action<bool> onAnswer)
    {
        if (Instance.OrNull() is not { } choice)
        {
            onAnswer(false);
            return;
        }
        choice.onAnswer = onAnswer;
        choice.Show(true);
    }

    protected override void EngineStart()
    {
        base.EngineStart();
        this.OnButton(playButton, "UI_NEWCOMER_PLAY", () => Answer(false));
        this.OnButton(returnButton, "UI_NEWCOMER_RETURN", () => Answer(true));
    }

    private void Answer(bool hasPlayed)
    {
        Show(false);
        onAnswer?.Invoke(hasPlayed);
    }

    private void Show(bool isShown)
    {
        buttons.VisibleAndEnabled = isShown;
        progressBar.Visible = !isShown;
    }
}
