namespace Gloamcraft.Client;

/// <summary>The strip at the top of the main menu.</summary>
[Shell]
public partial class ApplicationHeaderController : PseudoSingleton<ApplicationHeaderController>
{
    [Shell] public NLabel? UserNameLabel => null;

    /// <summary>Every fade out needs its fade in.</summary>
    [Shell]
    public void FadeOut(float duration)
    {
    }

    [Shell]
    public void FadeIn()
    {
    }
}
