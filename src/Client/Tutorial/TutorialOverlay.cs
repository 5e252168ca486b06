namespace Gloamcraft.Client;

/// <summary>The pointing hand, the tutor and the highlights.</summary>
public partial class TutorialOverlay
{
    [Shell]
    public static void ClearAll()
    {
    }
}
