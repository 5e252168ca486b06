namespace Gloamcraft.Client;

/// <summary>One star of a rating. Its data is true if the star is filled.</summary>
public sealed class HelpshiftRatingStar : NRenderer
{
    [Authored(Required = true)] private NComponent star;

    protected override void DataChanged()
    {
        base.DataChanged();
        star.Visible = Data is true;
    }
}
