using System.Security.Cryptography;
using System.Text;

namespace Gloamcraft.Protocol;

/// <summary>Rules for circles of friends that clients and the server share.</summary>
public static class CircleRules
{
    /// <summary>
    /// The minimum length of a password or a circle's word. The server can't check it, because it never receives either of them.
    /// </summary>
    public const int ShortestSecret = 8;

    /// <summary>
    /// The requests to the server besides the social graph: a login with a name, the proof of the password, and a change of the
    /// circle's word.
    /// </summary>
    public const string Greeting = "greeting", Entry = "entry", Word = "word";

    private const int HashRounds = 100_000;

    /// <summary>
    /// Removes differences in capitalisation and spacing, because players tell each other names and words by speaking.
    /// </summary>
    public static string Plain(string text) => string.Join(
        ' ', text.Normalize(NormalizationForm.FormKC).Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries))
        .ToLowerInvariant();

    /// <summary>
    /// Returns the hash of a circle's word, which is sent in place of the word. It is too slow for the main thread and for a
    /// transaction.
    /// </summary>
    /// <param name="circle">
    /// The server's name for its circles. It makes the hashes of the same word differ between servers.
    /// </param>
    public static byte[] HashOf(string word, string circle) => SlowHash(Plain(word), Encoding.UTF8.GetBytes(circle));

    internal static byte[] SlowHash(string secret, byte[] salt) => Rfc2898DeriveBytes.Pbkdf2(
        Encoding.UTF8.GetBytes(secret), salt, HashRounds, HashAlgorithmName.SHA256, SHA256.HashSizeInBytes);
}
