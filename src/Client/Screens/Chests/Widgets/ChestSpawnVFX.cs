namespace Gloamcraft.Client;

/// <summary>The effect for the arrival of a chest in its slot.</summary>
public sealed class ChestSpawnVFX : SceneBehaviourProxy
{
    [Authored(Required = true)] private Renderer meshRenderer;

    public void SetTexture(Texture? chestPicture) => meshRenderer.Material!.MainTexture = chestPicture;
}
