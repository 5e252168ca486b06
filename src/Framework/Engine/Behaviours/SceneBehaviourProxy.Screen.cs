namespace Gloamcraft.Framework;

/// <summary>Lets components adapt to the screen, whose shape can change at any time.</summary>
public abstract partial class SceneBehaviourProxy
{
    private List<Action>? screenFits;

    /// <summary>
    /// Runs the action now, and again when the screen has changed and all layouts are updated. Use it for everything that is
    /// calculated from the size of the screen.
    /// </summary>
    public void FitScreen(Action fit)
    {
        if (released)
            return;
        if (screenFits == null)
        {
            screenFits = [];
            DisplayChangeMonitor.Instance.LayoutsUpdated += RunScreenFits;
        }

        screenFits.Add(fit);
        fit();
    }

    /// <summary>
    /// For parts that have other sizes on some screens. The action exchanges both sizes. It runs whenever the condition becomes
    /// true or false.
    /// </summary>
    public void FitScreen(Func<bool> hasOtherSizes, Action exchange)
    {
        var isExchanged = false;
        FitScreen(() =>
        {
            if (hasOtherSizes() == isExchanged)
                return;
            isExchanged = !isExchanged;
            exchange();
        });
    }

    private void RunScreenFits()
    {
        // An earlier handler of the same event may have destroyed this component.
        if (!released)
            screenFits!.ForEach(static fit => fit());
    }

    private void ForgetScreenFits()
    {
        if (screenFits != null)
            DisplayChangeMonitor.Instance.LayoutsUpdated -= RunScreenFits;
    }
}
