/*
 * Puts a texture on the material of the object's Renderer and destroys that material together with
 * the component.
 */
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>Shows a card's picture on the mesh of its object.</summary>
public class CardTexture3D : SceneBehaviourProxy
{
    /// <summary>
    /// Kept from the last SetTexture call so that EngineDestroy can release it.
    /// </summary>
    private Material? ownMaterial;

    public void SetTexture(Texture? texture)
    {
        ownMaterial = GetComponent<Renderer>()!.Material;
        ownMaterial!.MainTexture = texture;
    }

    public void SetTexture(SpellSettings? settings) => SetTexture(CardResources.SpellTexture(settings));

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        Destroy(ownMaterial);
    }
}
