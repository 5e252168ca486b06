namespace Gloamcraft.Framework;

/// <summary>Simple calculations with the results of other commands.</summary>
public static class ValueCommands
{
    private const string Texts = "String.";

    /// <summary>
    /// Scales the random number to the width of the range: with 2 and 6, a random 0.25 gives 2 +
    /// 0.25 * 4 = 3.
    /// </summary>
    [ExecutableCommand]
    public static float RandomRange(float min, float max) => min + RandomUtil.GetRandomFloat() * (max - min);

    /// <summary>
    /// Throws if the index is out of range or the array has more than one dimension.
    /// </summary>
    [ExecutableCommand]
    public static object? ArrayAccess(Array array, int index) => array.GetValue(index);

    [ExecutableCommand]
    public static int ArrayLength(Array array) => array.Length;

    /// <summary>
    /// The digit in the name counts the replacements. A pattern that refers to more of them, such
    /// as {1} here, throws a FormatException.
    /// </summary>
    [ExecutableCommand(Texts)]
    public static string Format_1(string pattern, object replacement1) => string.Format(pattern, replacement1);

    [ExecutableCommand(Texts)]
    public static string Format_2(string pattern, object replacement1, object replacement2) =>
        string.Format(pattern, replacement1, replacement2);

    [ExecutableCommand(Texts)]
    public static string Format_3(string pattern, object replacement1, object replacement2, object replacement3) =>
        string.Format(pattern, replacement1, replacement2, replacement3);
}
