using System.Runtime.InteropServices;

namespace Gloamcraft.Platform;

/// <summary>
/// Linux: which letter a key has on the player's keyboard. The window library calls keys by their places on an American
/// one, where a German's undo would be a redo.
/// </summary>
internal static partial class XLetters
{
    /// <summary>The letters of an American keyboard from left to right, and the number of the first key of their row.</summary>
    private static readonly (string Letters, int First)[] Rows = [("qwertyuiop", 24), ("asdfghjkl", 38), ("zxcvbnm", 52)];

    private const uint AnyKeyboard = 0x100;

    /// <summary>Scripts without these letters keep the places.</summary>
    public static KeyCode LetterOf(KeyCode place)
    {
        if (place is < KeyCode.A or > KeyCode.Z || !OperatingSystem.IsLinux())
            return place;
        if (XDisplay.Connect() is not (not 0 and var display))
            return place;
        var row = Array.Find(Rows, row => row.Letters.Contains((char)place));
        var key = (byte)(row.First + row.Letters.IndexOf((char)place));
        Span<byte> state = stackalloc byte[32];
        var layout = XkbGetState(display, AnyKeyboard, state) == 0 ? state[0] : 0;
        var symbol = (KeyCode)XkbKeycodeToKeysym(display, key, layout, 0);
        return symbol is >= KeyCode.A and <= KeyCode.Z ? symbol : place;
    }

    [LibraryImport("libX11.so.6")]
    private static partial int XkbGetState(nint display, uint keyboard, Span<byte> state);

    [LibraryImport("libX11.so.6")]
    private static partial nint XkbKeycodeToKeysym(nint display, byte key, int layout, int level);
}
