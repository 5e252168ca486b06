namespace Gloamcraft.Client;

/// <summary>A label that knows a fixed set of strings and shows a small picture in place of each.</summary>
[Shell]
public abstract partial class LabelWithPredefinedPlaceholders : UILabel
{
    public abstract UIAtlas? PlaceholdersAtlas { get; }
    public abstract List<PlaceholderSettings> AllPredefinedPlaceholders { get; }
}
