namespace Gloamcraft.Client;

/// <summary>One emblem in the selection. The selected one has a frame and a glow behind it.</summary>
public sealed class EmblemSelectionRenderer : NRenderer
{
    private const float FadeInSeconds = 0.12f, FadeOutSeconds = 0.3f;

    [Authored(Required = true)] private UITexture emblemTexture;
    [Authored(Required = true)] private NComponent selectedFrameGrp;
    [Authored(Required = true)] private NComponent glow;

    public override void Select() => Show(true, FadeInSeconds);

    public override void Deselect() => Show(false, FadeOutSeconds);

    protected override void DataChanged()
    {
        base.DataChanged();
        StopAllAnimations(true);
        emblemTexture.mainTexture = (Data as GuildEmblem)?.Texture;
        selectedFrameGrp.Visible = IsSelected;
        glow.Alpha = IsSelected ? 1 : 0;
    }

    private void Show(bool isSelected, float seconds)
    {
        if (selectedFrameGrp.Visible == isSelected)
            return;
        selectedFrameGrp.Visible = isSelected;
        StopAllAnimations(true);
        this.Fade(glow, glow.Alpha, isSelected ? 1 : 0, seconds);
    }
}
