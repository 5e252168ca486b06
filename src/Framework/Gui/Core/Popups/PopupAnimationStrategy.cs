namespace Gloamcraft.Framework;

/// <summary>Animates how a popup appears and disappears. The injection mapper creates an instance for each of them.</summary>
/// <remarks>A strategy calls the callback exactly once, when its animation has finished.</remarks>
public abstract class PopupAnimationStrategy(NComponent target)
{
    public NComponent Target { get; set; } = target;

    public abstract void AnimatePopupOpening(Action callback);

    public abstract void AnimatePopupClosing(Action callback);

    public abstract void StopAnimation();
}

/// <summary>Shows and hides the popup without an animation.</summary>
[InjectInstantiator(InjectionOrder.Util, typeof(PopupAnimationStrategy))]
public class DefaultPopupAnimationStrategy(NComponent target) : PopupAnimationStrategy(target)
{
    public override void AnimatePopupOpening(Action callback) => Show(1f, callback);

    public override void AnimatePopupClosing(Action callback) => Show(0f, callback);

    public override void StopAnimation()
    {
    }

    private void Show(float alpha, Action callback)
    {
        if (Target.Alive())
            Target.Alpha = alpha;
        callback();
    }
}
