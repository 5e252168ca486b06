/*
 * Forwards changes of a group's effective state to delegates. The setters for visibility and alpha
 * read the old value, let the base store the new one, and only then compare and dispatch. The
 * enabled state isn't compared here: each call of the base's change hook is passed on.
 */
namespace Gloamcraft.Framework;

/// <summary>A group that raises events when its effective visibility, enabled state or alpha changes.</summary>
public class EventNGroup : NGroup
{
    /// <summary>
    /// The setters dispatch through these fields, so they create no delegate while nobody has asked
    /// for one.
    /// </summary>
    private NDelegate<bool>? onVisibilityChanged;
    private NDelegate<bool>? onEnableChanged;
    private NDelegate<float>? onAlphaChanged;

    public NDelegate<bool> OnVisibilityChanged => onVisibilityChanged ??= new();
    public NDelegate<bool> OnEnableChanged => onEnableChanged ??= new();
    public new NDelegate<float> OnAlphaChanged => onAlphaChanged ??= new();

    public override bool GlobalVisible
    {
        get => base.GlobalVisible;
        set
        {
            var old = base.GlobalVisible;
            base.GlobalVisible = value;
            if (value != old)
                onVisibilityChanged?.Dispatch(value);
        }
    }

    public override float GlobalAlpha
    {
        get => base.GlobalAlpha;
        set
        {
            var old = base.GlobalAlpha;
            base.GlobalAlpha = value;
            if (!Scalar.Approximately(value, old))
                onAlphaChanged?.Dispatch(value);
        }
    }

    protected override void OnGlobalEnabledChanged()
    {
        base.OnGlobalEnabledChanged();
        OnEnableChanged.Dispatch(GlobalIsEnabled);
    }
}
