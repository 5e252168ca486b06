namespace Gloamcraft.Protocol;

/// <summary>The answer to who would like to sign in.</summary>
/// <param name="Ticket">For the one request that may follow.</param>
/// <param name="Salt">With the challenge for a <see cref="PasswordProof"/>; none when nobody of the name is known.</param>
public sealed record CircleGreeting(string Ticket, string? Salt = null, string? Challenge = null);

/// <param name="Token">Opens everything that is the member's, so it never goes into a log.</param>
public sealed record CircleMembership(string Id, string Name, string Token);
