namespace Gloamcraft.Client;

/// <summary>The prompt of a lesson in battle.</summary>
[Shell]
public class TutorialHintRenderer : HintRendererWithTitle
{
    public static void Hide()
    {
    }
}
