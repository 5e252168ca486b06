namespace Gloamcraft.Client;

/// <summary>
/// Says where a card of the hand is: in its slot, raised when selected, under the pointer when dragged, gone when cast.
/// </summary>
public class CardInHandDraggable : PhysicalDraggable
{
    /// <summary>So that the aim shows through the card.</summary>
    private const float AlphaOverBattlefield = 0.25f;

    /// <summary>There the card floats above the pointer, so that it doesn't lie on those it is aimed at. In shares of its height.</summary>
    private static readonly Vector3 AboveTheAim = new(0f, 1.15f);

    private static readonly Dimension BriskStepSquared = new(25f);
    private static readonly TargetState Resting = new(default, 1f, default, 1f);
    private static readonly TargetState Raised = new(default, 1.15f, new Vector3(0f, 0.15f), 1f);

    /// <summary>How far the pointer goes before a card follows it.</summary>
    [Authored] private Dimension minDragDelta = new(15f);

    private bool isDragging;
    private Vector3? dragStartPos;

    public bool DoMove { get; set; } = true;

    /// <summary>The card follows the pointer, and is drawn above its neighbours.</summary>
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

    public void ResetDrag() => (IsDragging, dragStartPos) = (false, null);

    /// <summary>One brisk step starts a drag, and so does a slow way that is long enough.</summary>
    protected override bool ShouldStartDragging(DragArgs args) =>
        BattleSpellcastingController.Instance?.BattleDeckEntry is not { DraggingIsEnabled: false }
        && (args.Delta.Length * args.Delta.Length >= BriskStepSquared.ActualValue
            || args.TotalDelta.Length > minDragDelta.ActualValue);

    /// <summary>The end of a drag enables what was dragged, also a card that it has cast.</summary>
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
        // The longer it is held, the closer it keeps up.
        PositionLerpSpeed++;
        target = Resting with { Position = inWorld };
        if (casting.IsOverBattlefield)
            target = target with { PivotOffset = AboveTheAim, Alpha = AlphaOverBattlefield };
    }
}
