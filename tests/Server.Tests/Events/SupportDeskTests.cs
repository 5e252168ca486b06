using System.Net;
using System.Net.Http;
using System.Text;
using System.Threading.Tasks;

namespace Gloamcraft.Server.Tests;

public sealed class SupportDeskTests
{
    [Theory]
    [InlineData("", "", "tickets/", """{"phone":"1","description":"Help"}""", HttpStatusCode.NotFound)]
    [InlineData("key", "guess", "tickets/", """{"phone":"1","description":"Help"}""", HttpStatusCode.Unauthorized)]
    [InlineData("key", "key", "tickets/", """{"phone":"99","description":"Help"}""", HttpStatusCode.BadRequest)]
    [InlineData("key", "key", "tickets/", """{"phone":1,""", HttpStatusCode.BadRequest)]
    [InlineData("key", "key", "tickets/1/notes", """{"user_id":1,"body":"More"}""", HttpStatusCode.Created)]
    [InlineData("key", "key", "tickets/1/notes", """{"user_id":2,"body":"More"}""", HttpStatusCode.BadRequest)]
    [InlineData("key", "key", "tickets/2/satisfaction_ratings", """{"ratings":{"default_question":100}}""",
        HttpStatusCode.BadRequest)]
    public async Task Support_desk_refuses_wrong_keys_and_invalid_requests(
        string key, string given, string path, string body, HttpStatusCode expected)
    {
        using var world = new TestWorld(options => options with { SupportKey = key });
        world.Join("Ada").Change(player => new Tickets(player.Transaction).Open(player.Id, "Support", "Hello", []));
        using var http = new HttpClient(new SocketsHttpHandler { UseProxy = false });
        http.DefaultRequestHeaders.Authorization = new("Basic", Convert.ToBase64String(Encoding.UTF8.GetBytes(given + ":X")));

        using var answer = await http.PostAsync($"{world.Server.WebRoot}/api/v2/{path}", new StringContent(body));

        Assert.Equal(expected, answer.StatusCode);
    }
}
