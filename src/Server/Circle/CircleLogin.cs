using System.Linq;
using System.Net;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// Signs members in to the <see cref="Circle"/>. The client sends a name and gets a ticket. With the ticket it proves the
/// password, or sets one for a new member. A ticket allows one attempt, so the limit on tickets also limits guesses.
/// </summary>
internal sealed class CircleLogin(Circle circle)
{
    private readonly OrderedDictionary<string, Visit> visits = [];

    public WebAnswer Greet(WebCall call)
    {
        var name = (call.Form["name"] ?? "").Trim();
        if (PlayerName.Check(name, circle.Server.Mechanics) != ChangeUsernameResponse.Status.UsernameOk)
            return WebAnswer.Empty(HttpStatusCode.BadRequest);
        if (!circle.MayGuess(Limits.GuessesOfAddress, $"from {call.Caller}"))
            return WebAnswer.Empty(HttpStatusCode.TooManyRequests);
        var member = circle.Members.Named(name);
        if (member is { Verifier.Length: 0 })
            return WebAnswer.Empty(HttpStatusCode.BadRequest);
        var visit = new Visit(call.Caller, name, member, member == null ? null : new PasswordVerifier(member.Verifier));
        var ticket = Circle.NewSecret();
        lock (visits)
        {
            if (visits.Count >= Limits.VisitsOfCircle)
                visits.Remove(visits.GroupBy(known => known.Value.Caller).MaxBy(ofAddress => ofAddress.Count())!.First().Key);
            visits.Add(ticket, visit);
        }
        return WebAnswer.Of(visit.Exam == null
            ? new CircleGreeting(ticket)
            : new CircleGreeting(ticket, Convert.ToHexString(member!.Salt), Convert.ToHexString(visit.Exam.Challenge)));
    }

    public WebAnswer Enter(WebCall call)
    {
        Visit? visit;
        lock (visits)
            visits.Remove(call.Form["ticket"] ?? "", out visit);
        if (visit?.Exam is { } exam && !exam.IsPassedBy(call.Bytes("credentials"), call.Bytes("evidence")))
            return WebAnswer.Empty(HttpStatusCode.Forbidden);
        return circle.Server.World.Transact(transaction =>
        {
            var member = visit == null ? null
                : visit.Member == null ? Admit(visit.Name, call, transaction)
                : circle.Members.Find(visit.Member.Id);
            return member == null
                ? WebAnswer.Empty(HttpStatusCode.BadRequest)
                : WebAnswer.Of(new CircleMembership(
                    member.Id, member.Name, circle.Members.IssueToken(member.Id, transaction.Now),
                    HasGivenWord: Circle.WordIn(call).AsSpan().SequenceEqual(member.Word)));
        });
    }

    /// <summary>
    /// Returns null if the data is invalid, the name has been taken in the meantime, or nobody can join any more.
    /// </summary>
    private CircleMember? Admit(string name, WebCall call, Transaction transaction)
    {
        var salt = call.Bytes("salt");
        var verifier = call.Bytes("verifier");
        if (salt.Length is 0 or > PasswordVerifier.LongestSalt || verifier.Length is 0 or > PasswordVerifier.LongestVerifier
            || Circle.WordIn(call) is not { } word || circle.Members.Named(name) != null || !circle.Server.Options.HasCircles
            || !circle.MayTakeName(transaction, call.Caller))
        {
            return null;
        }
        var member = new CircleMember(Circle.NewSecret(), name, Circle.NewSecret(), salt, verifier, word);
        circle.Members.Add(member, transaction.Now);
        return member;
    }

    /// <param name="Exam">Verifies the member's password. It is null if nobody has the name yet.</param>
    private sealed record Visit(string Caller, string Name, CircleMember? Member, PasswordVerifier? Exam);
}
