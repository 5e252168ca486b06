namespace Gloamcraft.Client;

/// <summary>A list cell with a plain text, which is red while the cell is selected.</summary>
public sealed class DebugArtRenderer : NRenderer
{
    public override void Select()
    {
        base.Select();
        MainLabel!.Label!.Color = new Color(1, 0, 0, 1);
    }

    public override void Deselect()
    {
        base.Deselect();
        MainLabel!.Label!.Color = Color.White;
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        MainLabel!.Label!.Text = Data is string name && !string.IsNullOrWhiteSpace(name) ? name : "Default";
    }
}
