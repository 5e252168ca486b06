namespace Gloamcraft.Client;

/// <summary>Draws a named sprite of an atlas.</summary>
public partial class UISprite : UIImageWidget
{
    [Authored] private UIAtlas? atlas;
    [Authored] private string? atlasName;
    [Authored] private string? mSpriteName = GuiSettings.Instance.DefaultSpriteName;

    [Shell] public UIAtlas? Atlas { get => atlas; set => atlas = value; }

    /// <summary>Setting it looks the atlas up in the atlas settings.</summary>
    [Shell] public string? AtlasName { get => atlasName; set => atlasName = value; }
    [Shell] public string? SpriteName { get => mSpriteName; set => mSpriteName = value; }

    [Shell] public void SetAtlas(UIAtlas? value) => atlas = value;

    [Shell]
    public void ResetSpriteData()
    {
    }

    [Shell] public override UISpriteData? GetSpriteData() => null;
}
