namespace Gloamcraft.Client;

/// <summary>The chest that victories fill.</summary>
[Shell]
public class VictoryChestController : Addon<NGroup>
{
    public NComponent VictoryPointIcon => MyComponent;
}
