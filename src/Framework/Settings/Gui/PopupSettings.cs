/*
 * Holds plain values that are read through the inherited Instance; the protected setters are open
 * to subclasses and to SettingsDocument, which finds setters of any visibility.
 */
namespace Gloamcraft.Framework;

/// <summary>The default button texts, depth steps and screen margins of popups.</summary>
[InjectInstantiator(InjectionOrder.Util)]
public class PopupSettings : NSettings<PopupSettings>
{
    public virtual string YesButtonText { get; protected set; } = "Yes";
    public virtual string NoButtonText { get; protected set; } = "No";
    public virtual string ConfirmButtonText { get; protected set; } = "OK";
    public virtual string CancelButtonText { get; protected set; } = "Cancel";

    /// <summary>The distance between popups in the stack.</summary>
    public float PopupZStep { get; protected set; }
    public float PopupHolderZPosition { get; protected set; }
    /// <summary>
    /// The second number is the minimum of the dimension, as in the font size table. The side
    /// margins are twice the top and bottom ones.
    /// </summary>
    public Dimension ScreenMarginLeft { get; protected set; } = new(36f, 2.5f);
    public Dimension ScreenMarginRight { get; protected set; } = new(36f, 2.5f);
    public Dimension ScreenMarginTop { get; protected set; } = new(18f, 1.5f);
    public Dimension ScreenMarginBottom { get; protected set; } = new(18f, 1.5f);
}
