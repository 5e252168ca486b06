using System.Linq;
using System.Text;
using System.Text.Json;
using Gloamcraft.Playthrough;
using Fields = Gloamcraft.Models.AbstractSocialNetworkManager.Fields;

namespace Gloamcraft.Models.Tests;

public sealed class FacebookTests : IDisposable
{
    private readonly Stage stage = new();
    private readonly ScriptedNetwork network = new("Ada", "Bo", "Cy");
    private readonly FacebookManager manager;
    private readonly List<string> heard = [];

    public FacebookTests()
    {
        manager = new FacebookManager(network);
        _ = new PostingSettings();
    }

    public void Dispose()
    {
        _ = new SocialNetworkSettings();
        stage.Dispose();
    }

    [Theory]
    [InlineData("", "done", 2)]
    [InlineData("fail", "failed", 1)]
    [InlineData("pass fail", "done", 3)]
    [InlineData("pass fail fail", "failed", 3)]
    public void Failed_query_is_repeated_once_and_does_not_end_the_login(string plan, string outcome, int calls)
    {
        network.IsLoggedIn = true;
        foreach (var step in plan.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            network.Answers.Enqueue(step == "fail" ? ScriptedNetwork.Failure : default);
        manager.Login(Done, Failed, forceLogin: true);
        Assert.Empty(heard);
        Assert.Equal((outcome, true, calls), (Heard(), manager.IsLoggedIn, network.Calls.Count));
        Assert.Equal("read user_friends,email,public_profile", network.Calls[0]);
    }

    [Fact]
    public void Second_initialisation_fails_while_the_first_is_in_progress()
    {
        network.IsReady = false;
        manager.Init(Done, Failed);
        manager.Init(Done, Failed);
        network.BecomeReady!();
        manager.Init(Done, Failed);
        Assert.Equal("failed done done", Heard());
    }

    [Fact]
    public void Cached_users_need_no_query_and_keep_their_extended_fields()
    {
        LogIn();
        manager.GetPlayingFriendsForUser(null, Failed);
        network.Calls.Clear();
        manager.GetUser("Ada", user => heard.Add(user.Name!), Failed, Fields.Basic, 50, null);
        manager.GetUser("Bo", null, Failed, Fields.Extended, 50, null);
        manager.GetPlayingFriendsForUser(null, Failed);
        network.Answers.Enqueue(ScriptedNetwork.Failure);
        manager.GetMultipleUsers(
            ["Cy", "Bo", "Di"], users => heard.AddRange(users.Select(user => user.Id!)), Failed, Fields.Extended, 50);

        Assert.Equal("Ada Moss Bo", Heard());
        Assert.Equal(
            ["Bo/?fields=id", "me/friends?limit=5000&fields=id", "?ids=Cy"], network.Calls.Select(call => call.Split(',')[0]));
        Assert.Equal(2, manager.LoggedInUser!.Friends.Count);
    }

    [Fact]
    public void Invitation_data_is_read_for_a_week()
    {
        manager.SendFriendInvites(77, ["Bo"], "Come", Done, Failed, new() { ["gift"] = "a;b" });
        var data = network.Calls[0].Split(' ')[^1];
        object Request(int daysAgo, string text) =>
            new { created_time = $"{NTime.UtcNow.AddDays(-daysAgo):s}+0000", data = text };
        network.Answers.Enqueue(new(JsonSerializer.Serialize(new
        {
            id = "Bo",
            gender = "MALE",
            birthday = "04/27",
            picture = 3,
            apprequests = new
            {
                data = new[] { Request(8, "NloginId=1"), Request(6, data), Request(0, "loginId=5;customParams=NULL"), 4 },
            },
        })));
        ISocialNetworkUser? bo = null;
        manager.GetUser("Bo", user => bo = user, Failed, Fields.Extended, 50, null);

        Assert.Equal("done", Heard());
        Assert.Equal(["77", "5"], bo!.UserIdsThatSentRequests);
        Assert.Equal("a;b", Assert.Single(bo.CustomAppRequestParams)["gift"]);
        Assert.Equal((Gender.Male, 27, null), (bo.Gender, bo.BirthdayDay, bo.PictureUri));
        Assert.Empty(stage.Errors);
    }

    [Theory]
    [InlineData(null, "done done")]
    [InlineData("""{ "data": [{ "permission": "publish_actions", "status": "declined" }] }""", "permissions")]
    [InlineData("no JSON", "login")]
    public void Several_posts_wait_for_one_permission_request(string? permissions, string outcome)
    {
        LogIn();
        if (permissions != null)
            Array.ForEach([default, new NetworkAnswer(permissions)], network.Answers.Enqueue);
        manager.PostToWall("i", "c", "d", "first", Done, heard.Add, "sale", "Bo", "", ["a", "b"]);
        manager.PostToWall("i", "c", "d", "second", Done, heard.Add, "sale", "Bo", "L", null);

        Assert.Equal(outcome, Heard());
        Assert.Single(network.Calls, "publish publish_actions");
        Assert.Equal(permissions != null ? [] :
        [
            "/Bo/feed link=https://apps.invalid/7/?utm_source=wall&utm_medium=wallPost&utm_campaign=sale&viral_id=Ada"
                + " name=c caption=d picture=i message=first ref=wall tags=a,b place=page",
            "/Bo/feed link=L name=c caption=d picture=i message=second ref=wall",
        ], network.Calls.FindAll(call => call.StartsWith('/')));
    }

    [Fact]
    public void Action_contains_its_object_in_a_link()
    {
        LogIn();
        var chest = new OpenGraphObject("chest", () => "Größe #1?", () => "a b", "i.png");
        manager.PublishOpenGraphAction(new("open"), chest, true, new() { ["utm"] = "x" }, Done, heard.Add);

        Assert.Equal("done", Heard());
        Assert.Equal(
            $"/me/gloam:open fb:explicitly_shared=True chest=https://apps.invalid/7/og/og1.php?ogdata={chest}&viral_id=Ada&utm=x",
            network.Calls[^1]);
        Assert.Equal(
            "og:type=chest&og:title=Gr%C3%B6%C3%9Fe%20%231?&og:image=i.png&og:description=a%20b",
            Encoding.UTF8.GetString(System.Buffers.Text.Base64Url.DecodeFromChars($"{chest}")));
    }

    private void Done() => heard.Add("done");

    private void Failed() => heard.Add("failed");

    private string Heard()
    {
        stage.Step(frames: 5);
        return string.Join(' ', heard);
    }

    private void LogIn()
    {
        manager.Login(() => manager.LoadUserInfo(null, Failed), Failed, false);
        Assert.Equal("", Heard());
    }

    private sealed class PostingSettings : SocialNetworkSettings
    {
        public PostingSettings()
        {
            UsePostToWallPopups = true;
            FbAppPageId = "page";
        }
    }
}
