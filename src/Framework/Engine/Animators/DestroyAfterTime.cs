namespace Gloamcraft.Framework;

/// <summary>Destroys its object after the given time.</summary>
public class DestroyAfterTime : SceneBehaviourProxy
{
    [Authored] private float lifeTime = 5f;
    private float time;

    protected override void EngineUpdate()
    {
        time += Clock.FrameTime;
        if (time > lifeTime)
            SceneObject.Destroy();
    }
}
