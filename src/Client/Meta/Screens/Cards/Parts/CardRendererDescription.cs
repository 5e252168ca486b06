namespace Gloamcraft.Client;

/// <summary>What a card does, in words.</summary>
public class CardRendererDescription : BaseCardRenderer
{
    /// <summary>The short words for beginners.</summary>
    [Authored] public bool ShowTutorialDescription = true;

    protected override void DataChanged()
    {
        Label!.Text = (ShowTutorialDescription ? Settings?.TutorialDescription : Settings?.Description) ?? "";
        Label.ProcessTextImmediately();
    }
}
