namespace Gloamcraft.Framework;

/// <summary>Destroys its object when its time is over.</summary>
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
