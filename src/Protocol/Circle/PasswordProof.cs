using System.Security.Cryptography;
using System.Text;
using Org.BouncyCastle.Crypto.Agreement.Srp;
using Org.BouncyCastle.Crypto.Digests;
using Org.BouncyCastle.Crypto.Parameters;
using Org.BouncyCastle.Math;
using Org.BouncyCastle.Security;

namespace Gloamcraft.Protocol;

/// <summary>
/// Proves to a server that one knows a password, by SRP-6a: neither the server nor a listener learns anything that would open
/// the door a second time. All of it is slow: not for the main thread.
/// </summary>
public sealed class PasswordProof
{
    internal static readonly Srp6GroupParameters Group = Srp6StandardGroups.rfc5054_2048;

    private const int SaltSize = 16;

    /// <param name="salt">As it was kept with the password's verifier.</param>
    /// <param name="challenge">From the server's <see cref="PasswordVerifier"/>.</param>
    /// <exception cref="Org.BouncyCastle.Crypto.CryptoException">No server that means it well sends such a challenge.</exception>
    public PasswordProof(string name, string password, byte[] salt, byte[] challenge)
    {
        var client = new Srp6Client();
        client.Init(Group, new Sha256Digest(), new SecureRandom());
        Credentials = client.GenerateClientCredentials(salt, Identity(name), Stretch(password, salt)).ToByteArrayUnsigned();
        client.CalculateSecret(new BigInteger(1, challenge));
        Evidence = client.CalculateClientEvidenceMessage().ToByteArrayUnsigned();
    }

    public byte[] Credentials { get; }
    public byte[] Evidence { get; }

    /// <summary>What a server keeps in place of a new password.</summary>
    public static (byte[] Salt, byte[] Verifier) Keep(string name, string password)
    {
        var salt = RandomNumberGenerator.GetBytes(SaltSize);
        var generator = new Srp6VerifierGenerator();
        generator.Init(Group, new Sha256Digest());
        return (salt, generator.GenerateVerifier(salt, Identity(name), Stretch(password, salt)).ToByteArrayUnsigned());
    }

    private static byte[] Identity(string name) => Encoding.UTF8.GetBytes(CircleRules.Plain(name));

    /// <summary>Who steals the verifiers shall take long to try passwords on them.</summary>
    private static byte[] Stretch(string password, byte[] salt) =>
        CircleRules.SlowHash(password.Normalize(NormalizationForm.FormKC), salt);
}
