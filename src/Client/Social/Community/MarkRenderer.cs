namespace Gloamcraft.Client;

public sealed record MarkRendererData(int Mark, bool Selected);

/// <summary>One number on the scale of a survey.</summary>
public sealed class MarkRenderer : NRenderer
{
    [Authored(Required = true)] private NComponent numberLabel, backgroundSprite;

    public int Mark { get; private set; }

    public void UpdateState(bool state) =>
        backgroundSprite.Sprite!.SpriteName = state ? "ui_comTab_rateNo_bg_active" : "ui_comTab_rateNo_bg_regular";

    protected override void DataChanged()
    {
        base.DataChanged();
        if (Data is not MarkRendererData data)
            return;

        Mark = data.Mark;
        numberLabel.Label!.Text = Mark.ToStringLookup();
        UpdateState(data.Selected);
    }
}
