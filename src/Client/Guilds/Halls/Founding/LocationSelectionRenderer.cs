namespace Gloamcraft.Client;

public sealed class LocationSelectionRenderer : NRenderer
{
    [Authored(Required = true)] private UILabel titleLabel;
    [Authored(Required = true)] private NComponent selectedFrameGrp;
    [Authored] private Color selectedColor = Color.White;

    public override void Select() => Show(true);

    public override void Deselect() => Show(false);

    protected override void DataChanged()
    {
        base.DataChanged();
        if (Data is CountryInfo country)
        {
            titleLabel.Text =
                country.ShortName == country.LocalizedName ? country.LocalizedName : $"{country.LocalizedName} ({country.Code3})";
        }
        Show(IsSelected);
    }

    private void Show(bool isSelected)
    {
        selectedFrameGrp.Visible = isSelected;
        titleLabel.Color = isSelected ? selectedColor : Color.White;
    }
}
