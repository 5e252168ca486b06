namespace Gloamcraft.Framework;

/// <summary>The picture's sprite in the atlas.</summary>
public partial class NExternalSprite
{
    /// <summary>The number of frames to wait after the graphics context was lost, before the picture is drawn again.</summary>
    private const int FramesUntilRedrawing = 3;

    private void AcquireSprite()
    {
        if (string.IsNullOrWhiteSpace(imageUrl))
        {
            ShowNothing();
            HideSpinner();
        }
        else if (dynamicAtlas == null || !ShouldAcquireImage)
        {
            return;
        }
        else if (dynamicAtlas.AcquireByName(imageUrl))
        {
            ShowSprite();
        }
        else
        {
            GenerateTexture(TextureGenerated);
        }
    }

    private void TextureGenerated(Texture? texture)
    {
        if (dynamicAtlas == null || !ShouldAcquireImage)
            return;
        if (texture.Alive())
        {
            texture.Name = imageUrl!;
            if (dynamicAtlas.Acquire(texture))
            {
                ShowSprite();
                return;
            }
        }
        HideSpinner();
        ShowNothing();
        ImageShown = false;
    }

    private void ShowSprite()
    {
        HideSpinner();
        dynamicAtlas!.Subscribe(DynamicAtlas.TextureChanged, OnTextureChanged);
        dynamicAtlas.Subscribe(DynamicAtlas.TextureLost, OnTextureLost);
        if (Sprite is { } sprite)
        {
            if (ReferenceEquals(sprite.Atlas, dynamicAtlas.UIAtlas))
                sprite.ResetSpriteData();
            else
                sprite.SetAtlas(dynamicAtlas.UIAtlas);
            sprite.SpriteName = imageUrl;
            sprite.MarkAsChanged(true);
        }
        ImageShown = true;
    }

    private void ShowNothing()
    {
        if (Sprite is not { } sprite)
            return;
        sprite.SetAtlas(null);
        sprite.SpriteName = "";
        sprite.ResetSpriteData();
    }

    private void ReleaseSprite()
    {
        CancelGenerating();
        if (dynamicAtlas == null || string.IsNullOrWhiteSpace(imageUrl))
            return;
        if (ImageShown)
        {
            dynamicAtlas.Release(imageUrl);
            ImageShown = false;
        }
        dynamicAtlas.Unsubscribe(DynamicAtlas.TextureChanged, OnTextureChanged);
        dynamicAtlas.Unsubscribe(DynamicAtlas.TextureLost, OnTextureLost);
    }

    private void OnTextureChanged()
    {
        HideSpinner();
        if (Sprite is not { DrawCall: { } drawCall } sprite)
            return;
        drawCall.mainTexture = dynamicAtlas!.AtlasTexture;
        sprite.MarkAsChanged(true);
    }

    private void OnTextureLost()
    {
        ImageShown = false;
        if (!dynamicAtlas!.ContainsTexture(imageUrl) || !ShouldAcquireImage)
            return;
        ShowNothing();
        ShowSpinner();
        MainThreadInvoker.InvokeAfterFrames(FramesUntilRedrawing, () =>
        {
            if (this.Alive() && !ImageShown && !GeneratingInProgress)
                GenerateTexture(TextureGenerated);
        });
    }
}
