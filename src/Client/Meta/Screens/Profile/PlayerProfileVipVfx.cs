namespace Gloamcraft.Client;

/// <summary>The crest of a VIP in the profile, with the sparkle that goes out when the membership ends.</summary>
public sealed class PlayerProfileVipVfx : SceneBehaviourProxy
{
    [Authored] private Material? grayOutMaterial;
    [Authored(Required = true)] private MeshRenderer backRenderer;
    [Authored] private List<SceneObject> objectsToDisable = [];

    private Material? ownMaterial;

    public bool IsTurnedOff { get; private set; }

    public void TurnOff(bool grayoutBack)
    {
        if (IsTurnedOff)
            return;
        ownMaterial = backRenderer.SharedMaterial;
        Switch(on: false, grayoutBack && grayOutMaterial != null ? grayOutMaterial : ownMaterial);
    }

    public void TurnOn()
    {
        if (IsTurnedOff)
            Switch(on: true, ownMaterial);
    }

    private void Switch(bool on, Material? back)
    {
        IsTurnedOff = !on;
        backRenderer.SharedMaterial = back;
        foreach (var effect in objectsToDisable)
            effect.Active = on;
    }
}
