/*
 * Tests characters for line breaks and for decimal digits of any script, not only 0 to 9.
 */
namespace Gloamcraft.Base;

public static class CharacterExtensions
{
    public static bool IsNewLine(this char c) => c is '\n' or '\r';

    public static bool IsDigit(this char c) => char.IsDigit(c);
}
