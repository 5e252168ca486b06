using System.IO;
using System.Text;
using System.Text.Json;

namespace Gloamcraft.Framework.Tests;

public sealed class AtlasTests : IDisposable
{
    private readonly GuiStage stage = new();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Unknown_sprite_names_return_the_default_and_duplicate_ones_are_refused()
    {
        var atlas = Atlas("a", "default");
        Assert.Equal("default", atlas.GetSprite("b")!.name);
        Assert.Null(atlas.GetSprite(""));
        Assert.False(atlas.AddSprite(new UISpriteData { name = "a" }));
        atlas.RenameSprite("a", "b");
        Assert.Equal("b", atlas.GetSprite("b")!.name);
        atlas.RemoveAllSpriteData(sprite => sprite.name == "default");
        Assert.Null(atlas.GetSprite("a"));
        Assert.Equal(["b"], atlas.GetListOfSprites());
        atlas.pixelSize = 10f;
        Assert.Equal(4f, atlas.pixelSize);
    }

    [Fact]
    public void Invalid_JSON_leaves_the_atlas_unchanged_and_valid_JSON_is_read_as_written()
    {
        var atlas = Atlas("a");
        atlas.GetSprite("a")!.SetBorder(1, 2, 3, 4);
        atlas.GetSprite("a")!.SetRect(0, 0, 16, 16);
        var written = Write(atlas);
        Assert.Equal("""
            {"AtlasResolutionHeight":800,"mSprites":[{"name":"a","width":16,"height":16,
            "borderTop":4,"borderRight":3,"borderBottom":2,"borderLeft":1}]}
            """.ReplaceLineEndings(""), written);
        var other = Atlas("kept");
        Assert.ThrowsAny<Exception>(() =>
            other.ReadFromJson(JsonDocument.Parse("""{"AtlasResolutionHeight":1,"mSprites":[{"x":1}]}""").RootElement));
        Assert.NotNull(other.GetSprite("kept"));
        other.ReadFromJson(JsonDocument.Parse(written).RootElement);
        Assert.Equal(written, Write(other));
    }

    [Theory]
    [InlineData("a03", false, "a00 a01 a02 a03 a04", "a00 a01 a02 a03 a04")]
    [InlineData("a03", false, "a03 a04 a05", "a03 a04 a05")]
    [InlineData("a03", false, "a00 a01 a05", "a00 a01")]
    [InlineData("a0", true, "a0 a1 a2 a3", "a0 a1 a2 a3 a2 a1")]
    [InlineData("a3", false, "b", "a3")]
    [InlineData("a", false, "a", "a")]
    [InlineData("", false, "a", "")]
    public void Numbered_sprites_form_an_animation(string template, bool pingPong, string sprites, string frames)
    {
        var sprite = stage.Add<NSprite>().Sprite!;
        sprite.SetAtlas(Atlas(sprites.Split(' ')));
        var animation = new SpriteNameTemplateAnimation(sprite, template, pingPong) { FrameRate = 10f };
        Assert.Equal(frames, string.Join(' ', animation.SpriteNames!));
        sprite.SpriteNameAnimation = animation;
        animation.StartAnimation();
        for (var i = 0; i < 6; i++)
            stage.Step();
        Assert.Equal(frames != "", animation.IsPlaying);
        if (animation.SpriteNamesCount > 1)
            Assert.Equal(animation.SpriteNames![1], sprite.SpriteName);
        sprite.SpriteNameAnimation = null;
        Assert.False(animation.IsPlaying);

        // The callback is not called after the sprite was destroyed.
        var isTold = false;
        sprite.SpriteNameAnimation = animation;
        animation.StartAnimation(callback: () => isTold = true);
        sprite.SceneObject.Destroy();
        stage.Step();
        Assert.False(animation.IsPlaying || isTold);
    }

    [Theory]
    [InlineData(
        "BaseAtlas", "default", "Smooth", "White1x1", "X", "Dark", "TextFieldBackground", "Beveled Outline", "Flat Outline")]
    [InlineData("Atlases/GeneralAtlas", "default", "ui_popup", "ui_btn_green_reg", "ui_dot")]
    public void Games_atlases_contain_the_sprites_that_the_toolkit_needs(string path, params string[] sprites)
    {
        var atlas = Content.Load<UIAtlas>(path)!;
        Assert.Subset(atlas.AllAtlasSpriteNames, new HashSet<string>(sprites));
        Assert.NotNull(atlas.Texture);
        Assert.Empty(stage.Logged);
    }

    private static UIAtlas Atlas(params string[] names)
    {
        var atlas = new UIAtlas();
        foreach (var name in names)
            atlas.AddSprite(new UISpriteData { name = name });
        return atlas;
    }

    private static string Write(UIAtlas atlas)
    {
        using var stream = new MemoryStream();
        using (var writer = new Utf8JsonWriter(stream))
            atlas.WriteToJson(writer);
        return Encoding.UTF8.GetString(stream.ToArray());
    }
}
