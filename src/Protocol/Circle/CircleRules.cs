using System.Security.Cryptography;
using System.Text;

namespace Gloamcraft.Protocol;

/// <summary>What members of a circle of friends and its server have to agree on.</summary>
public static class CircleRules
{
    /// <summary>Of a password and of a circle's word, whose server never sees them.</summary>
    public const int ShortestSecret = 8;

    /// <summary>What is asked beside the graph: who comes with a name, who proves to be its member, and another word.</summary>
    public const string Greeting = "greeting", Entry = "entry", Word = "word";

    private const int HashRounds = 100_000;

    /// <summary>Names and words are told by mouth: capitals and further spaces don't count.</summary>
    public static string Plain(string text) => string.Join(
        ' ', text.Normalize(NormalizationForm.FormKC).Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries))
        .ToLowerInvariant();

    /// <summary>The form in which a word travels. Slow: not for the main thread, nor for a transaction.</summary>
    /// <param name="circle">The server's own name for its circles, so that the same word tells nothing elsewhere.</param>
    public static byte[] HashOf(string word, string circle) => SlowHash(Plain(word), Encoding.UTF8.GetBytes(circle));

    internal static byte[] SlowHash(string secret, byte[] salt) => Rfc2898DeriveBytes.Pbkdf2(
        Encoding.UTF8.GetBytes(secret), salt, HashRounds, HashAlgorithmName.SHA256, SHA256.HashSizeInBytes);
}
