namespace Gloamcraft.Client;

/// <summary>Where the wizard stands beside a full deck. While cards are short, he stands in the hint instead.</summary>
public class EditDeckWizard : NGroup
{
    /// <summary>The live figure of the wizard whose deck is being edited.</summary>
    public static NGroup CreateFigure(NGroup parent, int panelDepth)
    {
        var path = $"Wizards/EditDeck/{DeckEditingModel.Instance.ActiveWizard.LowerName()}_group";
        var figure = parent.InstantiateChild<NGroup>(path)!;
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
