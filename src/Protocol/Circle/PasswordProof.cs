using System.Security.Cryptography;
using System.Text;
using Org.BouncyCastle.Crypto.Agreement.Srp;
using Org.BouncyCastle.Crypto.Digests;
using Org.BouncyCastle.Crypto.Parameters;
using Org.BouncyCastle.Math;
using Org.BouncyCastle.Security;

namespace Gloamcraft.Protocol;

/// <summary>
/// Proves to a server that the client knows a password, by the protocol SRP-6a. Neither the server nor an eavesdropper learns
/// anything with which they could log in. All methods are too slow for the main thread.
/// </summary>
public sealed class PasswordProof
{
    internal static readonly Srp6GroupParameters Group = Srp6StandardGroups.rfc5054_2048;

    private const int SaltSize = 16;

    /// <param name="salt">The salt that is stored with the password's verifier.</param>
    /// <param name="challenge">The challenge from the server's <see cref="PasswordVerifier"/>.</param>
    /// <exception cref="Org.BouncyCastle.Crypto.CryptoException">The challenge is invalid, which suggests an attack.</exception>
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

    /// <summary>Returns the data that a server stores for a new password.</summary>
    public static (byte[] Salt, byte[] Verifier) CreateVerifier(string name, string password)
    {
        var salt = RandomNumberGenerator.GetBytes(SaltSize);
        var generator = new Srp6VerifierGenerator();
        generator.Init(Group, new Sha256Digest());
        return (salt, generator.GenerateVerifier(salt, Identity(name), Stretch(password, salt)).ToByteArrayUnsigned());
    }

    private static byte[] Identity(string name) => Encoding.UTF8.GetBytes(CircleRules.Plain(name));

    /// <summary>Uses a slow hash, so that stolen verifiers can't be used to guess passwords quickly.</summary>
    private static byte[] Stretch(string password, byte[] salt) =>
        CircleRules.SlowHash(password.Normalize(NormalizationForm.FormKC), salt);
}
