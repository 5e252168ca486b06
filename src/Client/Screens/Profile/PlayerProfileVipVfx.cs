namespace Gloamcraft.Client;

/// <summary>The VIP emblem in the profile. Its sparkle effect ends with the membership.</summary>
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
