namespace Gloamcraft.Client;

/// <summary>The description of a card.</summary>
public class CardRendererDescription : BaseCardRenderer
{
    /// <summary>If true, new players see a shorter description.</summary>
    [Authored] public bool ShowTutorialDescription = true;

    protected override void DataChanged()
    {
        Label!.Text = (ShowTutorialDescription ? Settings?.TutorialDescription : Settings?.Description) ?? "";
        Label.ProcessTextImmediately();
    }
}
