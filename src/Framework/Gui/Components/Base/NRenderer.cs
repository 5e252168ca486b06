namespace Gloamcraft.Framework;

public interface Refreshable
{
    void Refresh();
}

/// <summary>A cell of a list, which shows one item. Subclasses override the hooks to update their content.</summary>
public class NRenderer : NGroup, Refreshable
{
    private object? data;

    /// <summary>The index of the item, or -1 when the cell has none.</summary>
    public int Index { get; set; } = -1;

    public NBaseList? List { get; set; }

    /// <summary>
    /// The item. Assigning the same item again runs both hooks again. An exception in a hook is reported, and the cell keeps the
    /// new item.
    /// </summary>
    public object? Data
    {
        get => data;
        set
        {
            Guard("BeforeDataChanged", data, () => BeforeDataChanged(data, value));
            data = value;
            Guard("DataChanged", data, DataChanged);
        }
    }

    public bool IsFirst => Index == 0;
    public bool IsLast => List?.DataProvider is { } items && items.Count == Index + 1;
    public virtual bool IsSelected => List != null && Index == List.SelectedIndex;

    public virtual void Refresh() => DataChanged();

    public virtual void Select()
    {
    }

    public virtual void Deselect()
    {
    }

    public virtual void Highlight()
    {
    }

    public virtual void Unhighlight()
    {
    }

    protected virtual void BeforeDataChanged(object? oldValue, object? newValue)
    {
    }

    protected virtual void DataChanged()
    {
    }

    private void Guard(string hook, object? item, Action action)
    {
        try
        {
            action();
        }
        catch (Exception e)
        {
            NLog.FatalError($"Exception during NRenderer.{hook}, for data = {item} renderer name = {Name}", e, this);
        }
    }
}

/// <summary>Shows an item that is a text.</summary>
public class SimpleStringRenderer : NRenderer
{
    protected override void DataChanged()
    {
        base.DataChanged();
        if (MainLabel?.Label is { } label)
            label.Text = Data as string;
    }
}

/// <summary>Shows the translation of an item that is a localization key.</summary>
public class SimpleLocalizedStringRenderer : NRenderer
{
    public NLocalizedLabel? Text => MainLabelAsLocalizedLabel;

    public void SetKeyTemplate(string? key)
    {
        if (Text is { } label)
            label.KeyTemplate = key;
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        SetKeyTemplate(Data as string);
    }
}
