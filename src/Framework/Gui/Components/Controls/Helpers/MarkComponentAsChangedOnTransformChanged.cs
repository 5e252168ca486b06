/*
 * Compares a component's local position, scale and rotation with a recorded copy in each update,
 * and invalidates its position when one of them differs. EngineStart chooses the component and
 * takes the first copy; without a component the updates do nothing. The copy is renewed only after
 * a detected change, so slow drift adds up until it exceeds the tolerance.
 */
namespace Gloamcraft.Framework;

/// <summary>Notifies a component when code outside the GUI toolkit has moved it.</summary>
public class MarkComponentAsChangedOnTransformChanged : SceneBehaviourProxy
{
    [Authored] private NComponent? componentToInvalidate;
    private Transform? cachedTransform;
    private Vector3 localPosition;
    private Quaternion localRotation;
    private Vector3 localScale;

    protected override void EngineStart()
    {
        base.EngineStart();
        componentToInvalidate = componentToInvalidate.OrNull() ?? GetComponent<NComponent>();
        if (componentToInvalidate == null)
            return;
        cachedTransform = componentToInvalidate.Transform;
        Record();
    }

    protected override void EngineUpdate()
    {
        base.EngineUpdate();
        if (!componentToInvalidate.Alive() || cachedTransform == null
            || MathUtil.Approximately(cachedTransform.LocalPosition, localPosition)
            && MathUtil.Approximately(cachedTransform.LocalScale, localScale)
            && cachedTransform.LocalRotation.Approximately(localRotation))
        {
            return;
        }
        componentToInvalidate.InvalidatePosition();
        // Recorded after the call, so that a move made by InvalidatePosition itself isn't taken
        // for a new change.
        Record();
    }

    private void Record()
    {
        localPosition = cachedTransform!.LocalPosition;
        localRotation = cachedTransform.LocalRotation;
        localScale = cachedTransform.LocalScale;
    }
}
