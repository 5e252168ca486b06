using System.Text.Json.Serialization;

namespace Gloamcraft.Protocol;

/// <summary>The response to the first step of a login.</summary>
/// <param name="Ticket">Must be sent with the next request. It is valid only once.</param>
/// <param name="Salt">
/// Is used with the challenge for a <see cref="PasswordProof"/>. Both are null when nobody has this name.
/// </param>
public sealed record CircleGreeting(
    [property: JsonPropertyName("ticket")] string Ticket,
    [property: JsonPropertyName("salt")] string? Salt = null,
    [property: JsonPropertyName("challenge")] string? Challenge = null);

/// <param name="Token">Grants access to the member's account, so it must never be logged.</param>
/// <param name="HasGivenWord">Whether the circle word that was sent is the member's. A known member keeps the old word.</param>
public sealed record CircleMembership(
    [property: JsonPropertyName("id")] string Id,
    [property: JsonPropertyName("name")] string Name,
    [property: JsonPropertyName("token")] string Token,
    [property: JsonPropertyName("hasGivenWord")] bool HasGivenWord);
