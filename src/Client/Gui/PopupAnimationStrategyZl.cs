using System.Runtime.CompilerServices;

namespace Gloamcraft.Client;

/// <summary>Leaves the animation to the popup, and tells it which button it grows from.</summary>
[InjectInstantiator(InjectionOrder.Game, typeof(PopupAnimationStrategy))]
public class PopupAnimationStrategyZl : PopupAnimationStrategy
{
    /// <summary>A popup that is gone leaves no trace here.</summary>
    private static readonly ConditionalWeakTable<NComponent, NComponent> Origins = [];

    private readonly Popup? popup;
    private readonly NComponent? button;

    public PopupAnimationStrategyZl(NComponent target)
        : base(target)
    {
        popup = target.GetComponent<Popup>();
        Origins.TryGetValue(target, out button);
    }

    /// <summary>To be told before the popup opens.</summary>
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
