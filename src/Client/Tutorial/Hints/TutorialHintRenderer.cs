namespace Gloamcraft.Client;

/// <summary>
/// A prompt of a tutorial or its subtitle. There is at most one of each. Other hints do not close them; only code does.
/// </summary>
public sealed class TutorialHintRenderer : HintWithDescription
{
    public const string TemplatePath = "UiPrefabs/Common/Hints/TutorialHintRenderer";

    private static TutorialHintRenderer? instance, instanceSubtitle;

    [Authored] private float fadeOutDuration = 0.3f, fadeOutYOffset = 15;

    private bool noFadeOut;

    public static TutorialHintRenderer Show(string description, Vector2 anchorPoint)
    {
        Hide(noFadeOut: true);
        instance = InstantiateHint(description, anchorPoint);
        AudioSystem.PostEvent("TUTORIAL_INGAME_PROMPT_APPEARS");
        return instance;
    }

    public static void Hide(bool noFadeOut = false)
    {
        if (!instance.Alive())
            return;
        instance.noFadeOut = noFadeOut;
        AudioSystem.PostEvent("TUTORIAL_INGAME_PROMPT_DISAPPEARS");
        instance.Close();
        instance = null;
    }

    public static TutorialHintRenderer ShowSubtitle(string description)
    {
        HideSubtitle();
        return instanceSubtitle = InstantiateHint(description, new Vector2(0.5f * Screen.Width, 0.9f * Screen.Height));
    }

    public static void HideSubtitle()
    {
        instanceSubtitle.OrNull()?.Close();
        instanceSubtitle = null;
    }

    public static void HideBoth()
    {
        Hide();
        HideSubtitle();
    }

    public override void Dispose()
    {
        if (noFadeOut)
            base.Dispose();
        else if (this.Alive())
            WizardEffects.FadeOutAndDestroy(this, fadeOutDuration, 0, -fadeOutYOffset);
    }

    public override void ResizeComponent()
    {
        base.ResizeComponent();
        DescriptionLabel?.Label!.ProcessTextImmediately();
    }

    private static TutorialHintRenderer InstantiateHint(string description, Vector2 anchorPoint)
    {
        var hint = HintController.Instance.Show(new DescriptionData { DescriptionText = description }, TemplatePath, anchorPoint);
        hint.CanCoexistWithOtherHints = true;
        hint.CloseStrategy = HintController.CloseStrategy.Custom;
        return (TutorialHintRenderer)hint;
    }
}
