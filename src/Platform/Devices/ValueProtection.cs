/*
 * Encrypts texts with AES-GCM and returns them as marked Base64 strings. Protect and Unprotect
 * share one layout, which is the nonce, the tag and then the encrypted bytes, so they must change
 * together. Both use a cached key, which is read from the data folder or created there on first
 * use.
 */
using System.IO;
using System.Security.Cryptography;
using System.Text;

namespace Gloamcraft.Platform;

/// <summary>Encrypts texts in the preferences. The key is in a separate file that only the current user can read.</summary>
public static class ValueProtection
{
    private const string Mark = "protected:";
    private const int KeySize = 32, NonceSize = 12, TagSize = 16;

    private static string? keyFolder;
    private static byte[]? key;

    public static string Protect(string text)
    {
        if (text.Length == 0)
            return text;
        var plain = Encoding.UTF8.GetBytes(text);
        var sealedText = new byte[NonceSize + TagSize + plain.Length];
        var nonce = sealedText.AsSpan(0, NonceSize);
        // The nonce must be new for each call, because AES-GCM loses its protection when one is
        // repeated with the same key.
        RandomNumberGenerator.Fill(nonce);
        using var cipher = new AesGcm(Key, TagSize);
        cipher.Encrypt(nonce, plain, sealedText.AsSpan(NonceSize + TagSize), sealedText.AsSpan(NonceSize, TagSize));
        return Mark + Convert.ToBase64String(sealedText);
    }

    /// <summary>Returns unencrypted text unchanged, and an empty text when the decryption fails.</summary>
    public static string Unprotect(string text)
    {
        if (!text.StartsWith(Mark, StringComparison.Ordinal))
            return text;
        try
        {
            var sealedText = Convert.FromBase64String(text[Mark.Length..]).AsSpan();
            // Fewer than 28 bytes give a negative length, such as 20 - 12 - 16 = -8. The
            // OverflowException then leads to the empty result below.
            var plain = new byte[sealedText.Length - NonceSize - TagSize];
            using var cipher = new AesGcm(Key, TagSize);
            cipher.Decrypt(
                sealedText[..NonceSize], sealedText[(NonceSize + TagSize)..], sealedText.Slice(NonceSize, TagSize), plain);
            return Encoding.UTF8.GetString(plain);
        }
        catch (Exception error)
            when (error is CryptographicException or FormatException or ArgumentException or OverflowException)
        {
            EngineLog.Warning("A protected value cannot be read: its key is another one.");
            return "";
        }
    }

    private static byte[] Key
    {
        get
        {
            // The cached key belongs to one data folder, so another folder needs its own.
            if (key == null || keyFolder != Host.Options.DataFolder)
            {
                keyFolder = Host.Options.DataFolder;
                key = FindKey(keyFolder);
            }
            return key;
        }
    }

    private static byte[] FindKey(string folder)
    {
        var made = RandomNumberGenerator.GetBytes(KeySize);
        // Without a folder the key exists only in memory, and values protected with it can't be
        // decrypted after a restart.
        if (folder.Length == 0)
            return made;
        var path = Path.Combine(folder, "protection.key");
        try
        {
            // A file of another length is replaced, which makes values encrypted with an earlier
            // key unreadable.
            if (File.Exists(path) && File.ReadAllBytes(path) is { Length: KeySize } kept)
                return kept;
            PrivateFile.CreateFolder(folder);
            using var stream = PrivateFile.Create(path);
            stream.Write(made);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"The key for protected values could not be kept: {error.Message}");
        }
        return made;
    }
}
