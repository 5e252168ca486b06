using System.Net;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// Answers the HTTP requests of <see cref="Circle"/> members. Limits on guessing passwords don't affect members who already have
/// a token. If the operator has disabled circles, members from earlier can still sign in, because many computers have no other
/// way to their player.
/// </summary>
[StoredAs("CircleApi")]
internal sealed class CircleApi : Feature, IWebRoute, IListener<SettingsAsked>
{
    private const string Prefix = "/circle/";

    private Circle Circle => Server.Features.Get<Circle>();
    private bool IsInUse => Server.Options.HasCircles || Circle.Members.HavePeople();
    private CircleLogin Entrance => field ??= new CircleLogin(Circle);

    public void Handle(SettingsAsked asked)
    {
        if (asked.IsPayment || !IsInUse)
            return;
        var section = asked.Section("Circle");
        section["Address"] = Server.WebRoot + Prefix;
        section["Id"] = Circle.Id;
        section["ProposedWord"] = Server.Options.ProposedWord;
        section["IsClosed"] = !Server.Options.HasCircles;
        section["HasMembers"] = Circle.Members.HavePeople();
    }

    public bool Serves(string path) => path.StartsWith(Prefix, StringComparison.Ordinal) && IsInUse;

    /// <summary>Verifying a password takes the server as much computation as the client.</summary>
    public bool IsSlow(WebCall call) => call.Path is Prefix + CircleRules.Greeting or Prefix + CircleRules.Entry;

    public WebAnswer Answer(WebCall call) => (call.Method, call.Path[Prefix.Length..].Trim('/')) switch
    {
        ("POST", CircleRules.Greeting) => Entrance.Greet(call),
        ("POST", CircleRules.Entry) => Entrance.Enter(call),
        var (_, path) when call.Headers["Authorization"]?.Split(' ') is ["Bearer", var token]
            && Circle.Members.Holding(token) is { } member => Serve(call, path, member),
        _ => WebAnswer.Empty(HttpStatusCode.Unauthorized),
    };

    private WebAnswer Serve(WebCall call, string path, CircleMember member)
    {
        if (call.Method == "GET" && new CircleGraph(Circle, member, call.Query).Find(path) is { } found)
            return WebAnswer.Json(found);
        if (call.Method != "POST" || path != CircleRules.Word || Circle.WordIn(call) is not { } word
            || !Server.Options.HasCircles)
        {
            return WebAnswer.Empty(HttpStatusCode.BadRequest);
        }
        // The address is limited as well, because anybody can create any number of members.
        if (!Circle.MayGuess(Limits.Guesses, $"as {member.Id}")
            || !Circle.MayGuess(Limits.GuessesOfAddress, $"as members from {call.Caller}"))
        {
            return WebAnswer.Empty(HttpStatusCode.TooManyRequests);
        }
        Circle.Members.SetWord(member.Id, word);
        return WebAnswer.Empty(HttpStatusCode.OK);
    }
}
