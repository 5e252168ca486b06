/*
 * Checks how GUI pictures and sprites ask for downloads, share them, show them and let go of them.
 * Downloads replaces the current settings, records requests and holds back their callbacks until a
 * test calls Answer, so the state while waiting can be examined. A test sets a URL, checks what is
 * shown, answers, and checks again. Dispose installs ordinary settings again, because the settings
 * are global.
 */
using System.Linq;

namespace Gloamcraft.Framework.Tests;

public sealed class RemotePictureTests : IDisposable
{
    private readonly LayoutStage stage = new();
    private readonly Downloads downloads = new();

    public void Dispose()
    {
        stage.Dispose();
        // The settings that were created last apply.
        _ = new GuiSettingsZL();
    }

    [Fact]
    public void Old_picture_is_shown_until_the_next_one_was_downloaded()
    {
        var first = Add<NExternalImage>();
        var second = Add<NExternalImage>();
        var shown = 0;
        first.Subscribe(NExternalImage.ImageShownChanged, () => shown += first.ImageShown ? 1 : 0);
        first.ImageUrl = "a";
        second.ImageUrl = "a";
        // Two pictures with the same URL share one request, and a single answer serves both.
        Assert.Equal(["a"], downloads.Asked);
        Assert.True(first.IsSpinnerShown);

        var a = downloads.Answer("a");
        Assert.Same(a, first.Texture!.mainTexture);
        Assert.Same(a, second.Texture!.mainTexture);
        Assert.False(first.IsSpinnerShown);

        first.ImageUrl = "b";
        // An empty URL clears the picture at once, whereas a new URL keeps the old one until its
        // answer arrives.
        second.ImageUrl = "";
        Assert.Same(a, first.Texture.mainTexture);
        Assert.NotSame(a, second.Texture.mainTexture);
        downloads.Answer("b", fails: true);
        Assert.Null(first.Texture.mainTexture);
        Assert.Equal(2, shown);

        // The picture is still in the cache.
        second.ImageUrl = "a";
        Assert.Same(a, second.Texture.mainTexture);
        Assert.Equal(["a", "b"], downloads.Asked);

        second.ImageUrl = "c";
        second.SceneObject.Destroy();
        stage.Host.Step();
        // Nobody else waits for "c", so destroying the picture cancels the request.
        Assert.Equal(["c"], downloads.Stopped);
    }

    [Fact]
    public void Downloaded_sprites_share_an_atlas_and_release_their_places()
    {
        var atlas = new GridAtlas("Remote", new Vector2(256f, 256f), new Vector2(8f, 8f), 4);
        var first = Add<NExternalSprite>();
        var second = Add<NExternalSprite>();
        first.DynamicAtlas = atlas;
        second.DynamicAtlas = atlas;
        second.ReleaseOnVisibilityChange = true;
        first.SpriteUrl = "a";
        second.SpriteUrl = "b";
        downloads.Answer("a");
        downloads.Answer("b");
        Assert.True(first.ImageShown && second.ImageShown);
        Assert.Same(first.Sprite!.Atlas, second.Sprite!.Atlas);
        Assert.Equal(2, atlas.UsedSpriteCount);
        second.Visible = false;
        // With ReleaseOnVisibilityChange, hiding frees the place in the atlas. Showing it again
        // works without a third download, which the count of requests confirms below.
        Assert.Equal(1, atlas.UsedSpriteCount);
        second.Visible = true;
        Assert.True(second.ImageShown);
        first.SceneObject.Destroy();
        stage.Host.Step();
        Assert.Equal((1, 2), (atlas.UsedSpriteCount, downloads.Asked.Count));
        atlas.Destroy();
    }

    private T Add<T>()
        where T : NComponent
    {
        // The template must carry the same name as the component type.
        var added = GuiUtil.InstantiateNComponent<T>(stage.Root, typeof(T).Name);
        stage.Host.Step();
        return added;
    }

    /// <summary>Downloads that end when the test says so.</summary>
    private sealed class Downloads : GuiSettingsZL
    {
        private readonly List<Action<Texture?>> callbacks = [];

        public List<string> Asked { get; } = [];
        public List<string> Stopped { get; } = [];

        public override int DownloadAndGetTexture(Url url, Action<Texture?> callback, bool cacheOnWebGl)
        {
            Asked.Add(url.URL);
            callbacks.Add(callback);
            // The request id is the index into both lists, which therefore have to grow together;
            // StopDownload uses it to find the URL.
            return Asked.Count - 1;
        }

        public override void StopDownload(int requestId) => Stopped.Add(Asked[requestId]);

        public Texture? Answer(string url, bool fails = false)
        {
            var texture = fails ? null : new Texture(8, 8, url);
            texture?.SetPixels(Enumerable.Repeat(Color32.White, 64).ToArray());
            // Runs the callback synchronously, so results can be checked right after Answer. It
            // finds the first request for the URL and throws if there was none; a failure is
            // reported as null.
            callbacks[Asked.IndexOf(url)](texture);
            return texture;
        }
    }
}
