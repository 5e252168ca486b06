namespace Gloamcraft.Client;

/// <summary>Lights over a challenge's banner, whose parts are set down on the banner's own.</summary>
public abstract class ChallengeEffect : SceneBehaviourProxy, NComponent6DScalingParams
{
    [Authored] private float templateSize = 1;

    public Vector3 TemplateScale(float width, float height) => Vector3.One * (templateSize * height);

    protected static Vector3 At(NComponent component, NComponentPosition position = NComponentPosition.Center) =>
        Between(component, position, position, 0);

    protected static Vector3 Between(NComponent component, NComponentPosition from, NComponentPosition to, float part)
    {
        var point = Vector2.Lerp(
            NComponentPositioningHelper.ToWorldSpace(component, from),
            NComponentPositioningHelper.ToWorldSpace(component, to), part);
        return new Vector3(point.x, point.y, component.Transform.Position.z);
    }
}
