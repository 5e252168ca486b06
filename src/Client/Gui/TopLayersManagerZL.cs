namespace Gloamcraft.Client;

/// <summary>The top layers belong to their scene and go with it.</summary>
[InjectInstantiator(InjectionOrder.Game, typeof(TopLayersManager))]
public class TopLayersManagerZL : TopLayersManager
{
    public static new TopLayersManagerZL Instance => (TopLayersManagerZL)TopLayersManager.Instance;

    public override bool DontDestroyHolderOnSceneChange => false;
}
