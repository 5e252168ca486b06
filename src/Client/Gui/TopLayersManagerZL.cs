namespace Gloamcraft.Client;

/// <summary>The top layers belong to their scene and are destroyed together with it.</summary>
[InjectInstantiator(InjectionOrder.Game, typeof(TopLayersManager))]
public class TopLayersManagerZL : TopLayersManager
{
    public static new TopLayersManagerZL Instance => (TopLayersManagerZL)TopLayersManager.Instance;

    public override bool DontDestroyHolderOnSceneChange => false;
}
