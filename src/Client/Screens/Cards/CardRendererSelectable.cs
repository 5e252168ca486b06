namespace Gloamcraft.Client;

/// <summary>A card that can be selected. There is only one selection in the whole application.</summary>
public class CardRendererSelectable : BaseCardRenderer
{
    /// <summary>Raised on a card whenever its selection changes. The event bubbles up.</summary>
    public static readonly EventType SelectionChanged = EventManager.CreateEventType();

    private bool selected;
    private object? lastData;

    public static CardRendererSelectable? SelectedCard { get; private set; }

    public virtual bool Selectable => Card != null;

    public bool Selected
    {
        get => selected;
        set
        {
            if (value == selected)
                return;
            if (value)
            {
                SelectedCard = this;
                DeselectAll(this);
            }
            else if (SelectedCard == this)
            {
                SelectedCard = null;
            }
            selected = value;
            OnSelectionChanged();
            Dispatch(SelectionChanged);
        }
    }

    public static void DeselectAll(CardRendererSelectable? except = null)
    {
        foreach (var card in FindObjectsOfType<CardRendererSelectable>())
        {
            if (card != except)
                card.Selected = false;
        }
    }

    /// <summary>Changes the drawing order of all widgets of the card within their panel.</summary>
    public void UpdateDepths(int offset)
    {
        foreach (var component in NTransform.StaticLevelOrderTraversal())
            component.Widget?.depth += offset;
    }

    protected virtual void OnSelectionChanged()
    {
    }

    protected override void OnCardTap()
    {
        base.OnCardTap();
        if (selected)
            Selected = !Enabled;
        else if (Selectable)
            Selected = true;
        else
            DeselectAll();
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        if (!ReferenceEquals(Data, lastData))
            Selected = false;
        lastData = Data;
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        if (SelectedCard == this)
            SelectedCard = null;
    }
}
