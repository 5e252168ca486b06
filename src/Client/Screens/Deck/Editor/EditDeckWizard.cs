namespace Gloamcraft.Client;

/// <summary>
/// The position of the wizard next to a complete deck. While cards are missing, the wizard is shown in the hint instead.
/// </summary>
public class EditDeckWizard : NGroup
{
    public static string FigurePath(WizardType wizard) => $"Wizards/EditDeck/{wizard.LowerName()}_group";

    /// <summary>Creates the animated figure of the wizard whose deck is being edited.</summary>
    public static NGroup CreateFigure(NGroup parent, int panelDepth)
    {
        var figure = parent.InstantiateChild<NGroup>(FigurePath(DeckEditingModel.Instance.ActiveWizard))!;
        GuiUtil.SetPanel(figure, panelDepth);
        figure.SetAsFirstSibling();
        parent.ForceResize();
        return figure;
    }

    protected override void OnStart()
    {
        base.OnStart();
        if (DeckEditingModel.Instance.CanHaveFullDeck)
            CreateFigure(this, PanelThatDrawsMe!.depth);
    }
}
