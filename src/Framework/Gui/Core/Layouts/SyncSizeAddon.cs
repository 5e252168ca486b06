/*
 * Keeps a component's size in step with another one by registering its SyncHeight and SyncWidth
 * methods as resize actions there. EngineAwake makes the addon known to its component, EngineStart
 * begins to follow the source, and EngineDestroy stops it. A change of the source or of a sync
 * flag registers anew through Follow, which also copies the current size. The limits and
 * SyncEnabled are only exposed here; InvalidateSize passes the source's size on unchanged.
 */
namespace Gloamcraft.Framework;

/// <summary>
/// Copies the size of another component, within limits. A size that the parent's layout determines has priority.
/// </summary>
public class SyncSizeAddon : Addon<NComponent>
{
    [Authored] private Dimension minWidth = 100f;
    [Authored] private Dimension maxWidth = 300f;
    [Authored] private Dimension minHeight = 50f;
    [Authored] private Dimension maxHeight = 100f;
    [Authored] private NComponent? componentToSyncWith;
    [Authored] private bool syncWidth = true;
    [Authored] private bool syncHeight = true;

    /// <summary>In actual pixels, like all limits.</summary>
    public float MinWidth { get => minWidth; set => Dimension.Assign(ref minWidth, value); }
    public float MaxWidth { get => maxWidth; set => Dimension.Assign(ref maxWidth, value); }
    public float MinHeight { get => minHeight; set => Dimension.Assign(ref minHeight, value); }
    public float MaxHeight { get => maxHeight; set => Dimension.Assign(ref maxHeight, value); }

    public NComponent? ComponentToSyncWith
    {
        get => componentToSyncWith.OrNull();
        set
        {
            if (ReferenceEquals(value, componentToSyncWith))
                return;
            // This must come before the assignment, because Forget finds the old source through
            // the field. Otherwise the old source would go on resizing this component.
            Forget();
            componentToSyncWith = value;
            Follow();
        }
    }

    public bool SyncWidth
    {
        get => syncWidth;
        set
        {
            // Follow first drops both actions and then adds those still enabled, so switching a
            // flag off also takes effect at once.
            syncWidth = value;
            Follow();
        }
    }

    public bool SyncHeight
    {
        get => syncHeight;
        set
        {
            syncHeight = value;
            Follow();
        }
    }

    /// <summary>
    /// True if the component has no parent, is excluded from the layout, or has a parent whose
    /// layout doesn't define child sizes.
    /// </summary>
    public bool SyncEnabled =>
        !(MyComponent is { IncludeInLayout: true, Parent: { } parent } && parent.Layout.LayoutType.IsChildSizeDefinedByLayout());

    /// <summary>Copies the other component's size.</summary>
    public void InvalidateSize()
    {
        if (ComponentToSyncWith is not { } source)
            return;
        if (syncHeight)
            MyComponent.SyncHeight(source.Height);
        if (syncWidth)
            MyComponent.SyncWidth(source.Width);
    }

    protected override void EngineAwake()
    {
        base.EngineAwake();
        // The component finds the addon only through this property.
        MyComponent.SyncSizeAddon = this;
    }

    protected override void EngineStart()
    {
        base.EngineStart();
        Follow();
    }

    protected override void EngineDestroy()
    {
        Forget();
        base.EngineDestroy();
    }

    private void Follow()
    {
        // Prevents double registration when Follow runs repeatedly.
        Forget();
        // The source may be assigned before the component exists. EngineStart then makes up for
        // it.
        if (ComponentToSyncWith is not { } source || !MyComponentExists)
            return;
        if (syncHeight)
            source.AddResizeHeightAction(MyComponent.SyncHeight);
        if (syncWidth)
            source.AddResizeWidthAction(MyComponent.SyncWidth);
        // The actions report only later changes, so the present size is copied here.
        InvalidateSize();
    }

    private void Forget()
    {
        if (ComponentToSyncWith is not { } source || !MyComponentExists)
            return;
        // Both are removed whatever the flags say, since a flag may have changed after
        // registration. A delegate made from the same method and target equals the registered one.
        source.RemoveResizeHeightAction(MyComponent.SyncHeight);
        source.RemoveResizeWidthAction(MyComponent.SyncWidth);
    }
}
