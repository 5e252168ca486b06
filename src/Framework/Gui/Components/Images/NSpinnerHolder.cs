namespace Gloamcraft.Framework;

public interface IComponentWithSpinner
{
    bool IsSpinnerShown { get; }

    void ShowSpinner();

    void HideSpinner();
}

/// <summary>A group that can show a spinner while something is loading.</summary>
public class NSpinnerHolder : NGroup, IComponentWithSpinner
{
    public enum AddPanelAddonStrategy
    {
        AddPanelAddon = 0,
        AddPanelAddonWithCustomDepth = 1,
        DontAddPanelAddon = 2,
    }

    [Authored] private string customSpinnerTemplatePath = "";
    [Authored] private AddPanelAddonStrategy addPanelAddonWhileSpinning;
    [Authored] private int depth;
    [Authored] private float fadeAnimationDuration;
    private NComponent? spinnerInstance;

    /// <summary>Empty for the skin's default spinner.</summary>
    public string CustomSpinnerTemplatePath { get => customSpinnerTemplatePath; set => customSpinnerTemplatePath = value; }
    public AddPanelAddonStrategy AddPanelAddonWhileSpinning
    {
        get => addPanelAddonWhileSpinning;
        set => addPanelAddonWhileSpinning = value;
    }

    /// <summary>The depth of the spinner's panel. Without a panel, it is added to the depths of the widgets.</summary>
    public int Depth { get => depth; set => depth = value; }

    /// <summary>In seconds. 0 disables the fade.</summary>
    public float FadeAnimationDuration { get => fadeAnimationDuration; set => fadeAnimationDuration = value; }
    public string SpinnerTemplatePath =>
        string.IsNullOrEmpty(customSpinnerTemplatePath) ? SkinSettings.Instance.DefaultSpinnerPath : customSpinnerTemplatePath;
    public virtual bool IsSpinnerShown => spinnerInstance.Alive();

    /// <summary>Adds a spinner holder that covers the group.</summary>
    public static NSpinnerHolder? AddSpinner(NGroup? parent)
    {
        if (!parent.Alive())
            return null;
        var holder = GuiUtil.InstantiateNComponent<NSpinnerHolder>(parent, "zz_Spinner");
        if (LayoutSettingsUtil.AddAppropriateLayoutSettings(holder) is { } settings)
            settings.ShouldLayoutLikeBackground = true;
        parent.ForceResize();
        return holder;
    }

    public virtual void ShowSpinner()
    {
        if (spinnerInstance.Alive())
        {
            // The spinner may be fading out at the moment.
            FadeAnimator.FadeIn(spinnerInstance, fadeAnimationDuration);
            return;
        }
        if (GuiUtil.InstantiateNComponent(this, SpinnerTemplatePath) is not { } spinner)
            return;
        spinnerInstance = spinner;
        if (addPanelAddonWhileSpinning != AddPanelAddonStrategy.DontAddPanelAddon && spinner is NGroup group)
        {
            GuiUtil.SetPanel(
                group,
                addPanelAddonWhileSpinning == AddPanelAddonStrategy.AddPanelAddon ? (PanelThatDrawsMe?.depth ?? 0) + 1 : depth);
        }
        else
        {
            foreach (var widget in spinner.SceneObject.GetComponentsInChildren<UIWidget>())
                widget.depth += depth;
        }
        ForceResize();
        if (fadeAnimationDuration <= 0f)
            return;
        spinner.Alpha = 0f;
        FadeAnimator.FadeIn(spinner, fadeAnimationDuration);
    }

    public virtual void HideSpinner()
    {
        if (!spinnerInstance.Alive())
            return;
        if (fadeAnimationDuration > 0f && FadeAnimator.FadeOut(spinnerInstance, fadeAnimationDuration, callback: DestroySpinner)
            || FadeAnimator.IsFadingOut(spinnerInstance))
        {
            return;
        }
        DestroySpinner();
    }

    protected override void CreateContent()
    {
        base.CreateContent();
        SetLayout<NFillAllLayout>();
    }

    private void DestroySpinner()
    {
        if (spinnerInstance.Alive())
            spinnerInstance.SceneObject.DestroyImmediate();
        spinnerInstance = null;
    }
}
