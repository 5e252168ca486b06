/*
 * Holds the settings for copying another component's size: the component to follow, a switch for
 * each axis, and a lower and upper limit for each axis. The properties read and write the authored
 * fields directly.
 */
namespace Gloamcraft.Client;

/// <summary>Makes its component follow the size of another one, within limits.</summary>
public class SyncSizeAddon : Addon<NComponent>
{
    /// <summary>
    /// Limits are kept as Dimension and converted to and from float on each access. The setters
    /// don't compare them, so callers must keep each minimum at or below its maximum.
    /// </summary>
    [Authored] private Dimension minWidth = 100f;
    [Authored] private Dimension maxWidth = 300f;
    [Authored] private Dimension minHeight = 50f;
    [Authored] private Dimension maxHeight = 100f;
    [Authored] private NComponent? componentToSyncWith;
    [Authored] private bool syncWidth = true;
    [Authored] private bool syncHeight = true;

    [Shell] public float MinWidth { get => minWidth; set => minWidth = value; }
    [Shell] public float MaxWidth { get => maxWidth; set => maxWidth = value; }
    [Shell] public float MinHeight { get => minHeight; set => minHeight = value; }
    [Shell] public float MaxHeight { get => maxHeight; set => maxHeight = value; }
    [Shell] public NComponent? ComponentToSyncWith { get => componentToSyncWith; set => componentToSyncWith = value; }
    [Shell] public bool SyncWidth { get => syncWidth; set => syncWidth = value; }
    [Shell] public bool SyncHeight { get => syncHeight; set => syncHeight = value; }
    [Shell] public bool SyncEnabled => false;

    [Shell]
    public void InvalidateSize()
    {
    }
}
