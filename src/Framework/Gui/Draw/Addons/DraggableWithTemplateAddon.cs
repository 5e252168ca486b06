namespace Gloamcraft.Framework;

/// <summary>Drags an instance of a template instead of a copy.</summary>
public abstract class DraggableWithTemplateAddon : DraggableAddon
{
    [Authored] private NComponent? draggingTemplate;

    public NComponent? DraggingTemplate { get => draggingTemplate; set => draggingTemplate = value; }

    /// <summary>ClickPosition is not supported, because the template may have another size than the pressed component.</summary>
    public override DraggingPivot PivotForDragging
    {
        get
        {
            if (pivotForDragging == DraggingPivot.ClickPosition)
                pivotForDragging = DraggingPivot.TopLeft;
            return pivotForDragging;
        }
    }

    protected override NComponent? InstantiateObjectForDragging()
    {
        if (!draggingTemplate.Alive())
            return base.InstantiateObjectForDragging();
        var instance = GuiUtil.InstantiateNComponent(DraggableObjectHolder, draggingTemplate)!;
        instance.Enabled = false;
        return instance;
    }

    protected override void InitializeObjectForDragging() => Fill();

    protected abstract void Fill();
}

/// <summary>Drags another renderer that shows the same data.</summary>
public class DraggableWithRendererTemplateAddon : DraggableWithTemplateAddon
{
    protected override void Fill()
    {
        var source = (NRenderer)MyComponent;
        var copy = (NRenderer)draggedObject!;
        copy.Data = source.Data;
        copy.List = source.List;
        copy.Index = source.Index;
    }
}
