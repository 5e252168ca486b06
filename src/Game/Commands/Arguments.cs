using System.Globalization;

namespace Gloamcraft.Game;

/// <summary>The arguments of a command. Each command takes the ones that it knows, and any that remain are an error.</summary>
internal sealed class Arguments(IEnumerable<string> words)
{
    private readonly List<string> left = new(words);
    private readonly HashSet<string> taken = new();

    /// <summary>Returns whether the option "--name" is given.</summary>
    public bool Flag(string name) => left.Remove("--" + name);

    /// <summary>Returns the word after "--name" or the text after "--name=", or null if the option is missing.</summary>
    public string? Option(string name)
    {
        taken.Add("--" + name);
        var prefix = $"--{name}=";
        var index = left.FindIndex(word => word == "--" + name || word.StartsWith(prefix, StringComparison.Ordinal));
        if (index < 0)
            return null;
        var word = left[index];
        left.RemoveAt(index);
        if (word.StartsWith(prefix, StringComparison.Ordinal))
            return word[prefix.Length..];
        if (index == left.Count)
            throw new UsageException($"--{name} needs a value.");
        word = left[index];
        left.RemoveAt(index);
        return word;
    }

    public int Number(string name, int missing, int least = int.MinValue, int most = int.MaxValue)
    {
        if (Option(name) is not { } text)
            return missing;
        if (!int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var value) || value < least
            || value > most)
        {
            throw new UsageException($"--{name} needs a whole number{Bounds(least, most)}, not '{text}'.");
        }

        return value;
    }

    /// <summary>Reads a size such as 1280x800.</summary>
    public (int Width, int Height) Size(string name, int width, int height)
    {
        if (Option(name) is not { } text)
            return (width, height);
        var parts = text.Split('x', 'X');
        if (parts.Length == 2 && int.TryParse(parts[0], NumberStyles.None, CultureInfo.InvariantCulture, out width)
            && int.TryParse(parts[1], NumberStyles.None, CultureInfo.InvariantCulture, out height)
            && width is >= 320 and <= 16384 && height is >= 200 and <= 16384)
        {
            return (width, height);
        }
        throw new UsageException($"--{name} needs a size such as 1280x800, not '{text}'.");
    }

    /// <summary>Takes the next word that is not an option.</summary>
    public string Word(string what) => OptionalWord() ?? throw new UsageException($"The {what} is missing.");

    public string? OptionalWord()
    {
        var index = left.FindIndex(word => !word.StartsWith("--", StringComparison.Ordinal));
        if (index < 0)
            return null;
        var word = left[index];
        left.RemoveAt(index);
        return word;
    }

    /// <summary>The arguments that have not been taken yet.</summary>
    public IReadOnlyList<string> Left => left;

    /// <summary>Reports an error if any arguments remain. Call this after all others have been taken.</summary>
    public void End()
    {
        if (left.Count > 0)
        {
            throw new UsageException(
                taken.Contains(left[0].Split('=')[0]) ? $"'{left[0]}' is one too many." : $"'{left[0]}' is not known here.");
        }
    }

    private static string Bounds(int least, int most) => (least, most) switch
    {
        (int.MinValue, int.MaxValue) => "",
        (_, int.MaxValue) => $" from {least} on",
        _ => $" from {least} to {most}",
    };
}
