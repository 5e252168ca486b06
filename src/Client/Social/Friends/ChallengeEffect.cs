namespace Gloamcraft.Client;

/// <summary>Light effects on the banner of a challenge. Their bones are placed at the components of the banner.</summary>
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
