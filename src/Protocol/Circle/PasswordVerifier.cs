/*
 * Runs the server's side of one login: the constructor derives a challenge from the stored
 * verifier, and IsPassedBy checks the client's answer with the same state, so both need the same
 * instance.
 */
using Org.BouncyCastle.Crypto;
using Org.BouncyCastle.Crypto.Agreement.Srp;
using Org.BouncyCastle.Crypto.Digests;
using Org.BouncyCastle.Math;
using Org.BouncyCastle.Security;

namespace Gloamcraft.Protocol;

/// <summary>The server's part of a <see cref="PasswordProof"/>.</summary>
public sealed class PasswordVerifier
{
    /// <summary>In bytes.</summary>
    public const int LongestVerifier = 256, LongestSalt = 64;

    private readonly Srp6Server server = new();

    public PasswordVerifier(byte[] verifier)
    {
        server.Init(PasswordProof.Group, new BigInteger(1, verifier), new Sha256Digest(), new SecureRandom());
        Challenge = server.GenerateServerCredentials().ToByteArrayUnsigned();
    }

    public byte[] Challenge { get; }

    public bool IsPassedBy(byte[] credentials, byte[] evidence)
    {
        try
        {
            // The evidence can only be checked once the secret exists. Credentials that are a
            // multiple of the group's modulus throw here and count as failed.
            server.CalculateSecret(new BigInteger(1, credentials));
            return server.VerifyClientEvidenceMessage(new BigInteger(1, evidence));
        }
        catch (CryptoException)
        {
            return false;
        }
    }
}
