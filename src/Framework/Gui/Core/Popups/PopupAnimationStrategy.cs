namespace Gloamcraft.Framework;

/// <summary>How a popup comes and goes. The injection mapper makes one for each opening and closing.</summary>
/// <remarks>A strategy invokes the callback exactly once, when its animation is over.</remarks>
public abstract class PopupAnimationStrategy(NComponent target)
{
    public NComponent Target { get; set; } = target;

    public abstract void AnimatePopupOpening(Action callback);

    public abstract void AnimatePopupClosing(Action callback);

    public abstract void StopAnimation();
}

/// <summary>Shows and hides at once.</summary>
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
