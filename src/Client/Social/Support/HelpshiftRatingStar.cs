namespace Gloamcraft.Client;

/// <summary>One star of a rating; its item says whether it shines.</summary>
public sealed class HelpshiftRatingStar : NRenderer
{
    [Authored(Required = true)] private NComponent star;

    protected override void DataChanged()
    {
        base.DataChanged();
        star.Visible = Data is true;
    }
}
