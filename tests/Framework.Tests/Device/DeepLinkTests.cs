/*
 * Tests two singletons: DeepLinkManager, which splits links, and PermissionRequester, which
 * answers in a later frame.
 */
namespace Gloamcraft.Framework.Tests;

public sealed class DeepLinkTests
{
    /// <summary>
    /// The expected text lists path, source, medium, campaign and viral id. Names match in any
    /// case, and %2B becomes a plus and then a space. The last part, 42, is cut from its path.
    /// </summary>
    [Theory]
    [InlineData("game://shop?utm_source=fb&UTM_Medium=a%2Bb", "shop|fb|a b|unknown|")]
    [InlineData("game://shop/offers/42?viral_id=7", "shop/offers/||||7")]
    [InlineData("game://shop/offers?utm_campaign=1=2&utm_source", "shop/offers||unknown||")]
    [InlineData("game://shop?utm_source=a&utm_source=b", "shop|old|unknown|unknown|0")]
    [InlineData("no link at all", "before|old|unknown|unknown|0")]
    [InlineData("/etc/passwd?utm_source=a", "before|old|unknown|unknown|0")]
    [InlineData("game://[?utm_source=a", "before|old|unknown|unknown|0")]
    [InlineData("", "before|old|unknown|unknown|0")]
    public void Deep_link_is_split_into_path_and_campaign_values(string link, string known)
    {
        using var stage = new Stage();
        var links = DeepLinkManager.Instance;
        // A good link comes first, to show what the next one replaces: with a duplicate name only
        // the path, with an unreadable link nothing.
        links.OnGetDeepLinkComplete("game://before?utm_source=old&viral_id=0");
        links.OnGetDeepLinkComplete(link);
        Assert.Equal(known, string.Join('|', links.GetAndClearPath(), links.Source, links.Medium, links.Campaign, links.ViralId));
        // The path is handed out once.
        Assert.Null(links.GetAndClearPath());
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void Only_the_second_of_two_permission_requests_is_answered()
    {
        using var stage = new Stage();
        var answers = new List<string>();
        PermissionRequester.Instance.PermissionRequest(1, granted => answers.Add($"first {granted}"));
        PermissionRequester.Instance.PermissionRequest(2, granted => answers.Add($"second {granted}"));
        stage.Step(frames: 2);
        // The second request takes the place of the first, whose callback stays silent.
        Assert.Equal(["second True"], answers);
    }
}
