using System.Runtime.CompilerServices;

namespace Gloamcraft.Client;

/// <summary>Lets the popup animate itself, and passes it the button from which it should grow.</summary>
[InjectInstantiator(InjectionOrder.Game, typeof(PopupAnimationStrategy))]
public class PopupAnimationStrategyZl : PopupAnimationStrategy
{
    /// <summary>The table has weak references, so destroyed popups are removed automatically.</summary>
    private static readonly ConditionalWeakTable<NComponent, NComponent> Origins = [];

    private readonly Popup? popup;
    private readonly NComponent? button;

    public PopupAnimationStrategyZl(NComponent target)
        : base(target)
    {
        popup = target.GetComponent<Popup>();
        Origins.TryGetValue(target, out button);
    }

    /// <summary>Must be called before the popup opens.</summary>
    public static void AddButtonOrigin(NComponent popupComponent, NComponent button) =>
        Origins.AddOrUpdate(popupComponent, button);

    public override void AnimatePopupOpening(Action callback) => popup!.AnimatePopupOpening(button.OrNull(), callback);

    public override void AnimatePopupClosing(Action callback)
    {
        popup!.MyComponent.Enabled = false;
        popup.AnimatePopupClosing(callback);
    }

    public override void StopAnimation()
    {
    }
}
