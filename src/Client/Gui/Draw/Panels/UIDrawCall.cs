namespace Gloamcraft.Client;

/// <summary>The mesh of a run of widgets that share one material. A panel borrows it from the pool of all draw calls.</summary>
[Shell]
public partial class UIDrawCall : SceneBehaviourExtender
{
    public enum Clipping
    {
        None = 0,
        AlphaClip = 2,
    }
}
