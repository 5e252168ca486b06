namespace Gloamcraft.Client;

/// <summary>
/// Controls the displayed position of a card: in its slot, raised when selected, under the pointer when dragged, and hidden
/// after it is cast.
/// </summary>
public class CardInHandDraggable : PhysicalDraggable
{
    /// <summary>The card is almost transparent over the battlefield, so that the target is visible behind it.</summary>
    private const float AlphaOverBattlefield = 0.25f;

    private static readonly Dimension BriskStepSquared = new(25f);
    private static readonly TargetState Resting = new(default, 1f, default, 1f);
    private static readonly TargetState Raised = new(default, 1.15f, new Vector3(0f, 0.15f), 1f);

    /// <summary>The distance that the pointer must move before the card follows it.</summary>
    [Authored] private Dimension minDragDelta = new(15f);

    private bool isDragging;
    private Vector3? dragStartPos;

    public bool DoMove { get; set; } = true;

    /// <summary>While true, the card follows the pointer and is drawn in front of the other cards.</summary>
    public bool IsDragging
    {
        get => isDragging;
        set
        {
            if (value == isDragging)
                return;
            isDragging = value;
            Slot.UpdateDepths(value ? 9999 : -9999);
        }
    }

    private CardInHandRenderer Slot => (CardInHandRenderer)MyComponent;

    public void ResetDrag()
    {
        IsDragging = false;
        dragStartPos = null;
    }

    /// <summary>A drag starts after one fast movement or after a long enough slow one.</summary>
    protected override bool ShouldStartDragging(DragArgs args) =>
        BattleSpellcastingController.Instance?.BattleDeckEntry is not { DraggingIsEnabled: false }
        && (args.Delta.Length * args.Delta.Length >= BriskStepSquared.ActualValue
            || args.TotalDelta.Length > minDragDelta.ActualValue);

    /// <summary>The base method enables the slot after the drag. It must stay disabled if its card has been cast.</summary>
    protected override void DestroyDraggedObject()
    {
        base.DestroyDraggedObject();
        Slot.Enabled = !Slot.IsScheduled;
    }

    protected override void EngineLateUpdate()
    {
        SetState();
        if (DoMove)
            LerpToTargetState();
    }

    private void SetState()
    {
        if (Slot.IsScheduled)
        {
            if (Slot.Card!.DisplayEnoughMana)
                target.Alpha = 0f;
        }
        else if (Slot.Selected && BattleSpellcastingController.Instance is { IsDragging: true } casting)
        {
            FollowPointer(casting);
        }
        else
        {
            ResetDrag();
            target = (Slot.Selected ? Raised : Resting) with { Position = Slot.PivotPosition(0.5f, 0.5f) };
            PositionLerpSpeed = DefaultPositionLerpSpeed;
        }
    }

    private void FollowPointer(BattleSpellcastingController casting)
    {
        var pointer = NInput.MousePosition;
        var way = pointer - (dragStartPos ??= pointer);
        var inWorld = new Vector3(pointer.x - Screen.Width / 2f, pointer.y - Screen.Height / 2f) / (Screen.Height / 2f);
        IsDragging |= way.Length > minDragDelta.ActualValue
            && CardListDraggable.InRightDirection(way.SetY(-way.y), inWorld, Slot.List);
        if (!isDragging)
            return;
        // The card follows the pointer more closely the longer it is dragged.
        PositionLerpSpeed++;
        target = Resting with { Position = inWorld, Alpha = casting.IsOverBattlefield ? AlphaOverBattlefield : 1f };
    }
}
