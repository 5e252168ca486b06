using System.Runtime.InteropServices;

namespace Gloamcraft.Platform;

/// <summary>
/// Returns the letter of a key on the player's keyboard, on Linux and Windows. The window library names keys by their positions
/// on an American keyboard, so Ctrl+Z on a German keyboard would be Ctrl+Y.
/// </summary>
internal static partial class KeyboardLetters
{
    /// <summary>The letters of an American keyboard from left to right, and the scan code of the first key of each row.</summary>
    private static readonly (string Letters, int First)[] Rows = [("qwertyuiop", 16), ("asdfghjkl", 30), ("zxcvbnm", 44)];

    /// <summary>The difference between the key codes of X and the scan codes.</summary>
    private const int FirstXKeyCode = 8;

    private const uint AnyKeyboard = 0x100, ScanCodeToVirtualKey = 1;

    /// <summary>Returns <paramref name="place"/> if the keyboard layout doesn't have Latin letters.</summary>
    public static KeyCode LetterOf(KeyCode place)
    {
        if (place is < KeyCode.A or > KeyCode.Z)
            return place;
        var row = Array.Find(Rows, row => row.Letters.Contains((char)place));
        var scanCode = row.First + row.Letters.IndexOf((char)place);
        var letter = OperatingSystem.IsWindows() ? WindowsLetter(scanCode)
            : OperatingSystem.IsLinux() ? XLetter(scanCode)
            : place;
        return letter is >= KeyCode.A and <= KeyCode.Z ? letter : place;
    }

    /// <summary>The virtual key code of a letter is the code of the uppercase letter.</summary>
    private static KeyCode WindowsLetter(int scanCode) =>
        KeyCode.A + ((int)MapVirtualKey((uint)scanCode, ScanCodeToVirtualKey) - 'A');

    private static KeyCode XLetter(int scanCode)
    {
        if (XDisplay.Connect() is not (not 0 and var display))
            return KeyCode.None;
        Span<byte> state = stackalloc byte[32];
        var layout = XkbGetState(display, AnyKeyboard, state) == 0 ? state[0] : 0;
        return (KeyCode)XkbKeycodeToKeysym(display, (byte)(scanCode + FirstXKeyCode), layout, 0);
    }

    [LibraryImport("user32.dll", EntryPoint = "MapVirtualKeyW")]
    private static partial uint MapVirtualKey(uint code, uint kind);

    [LibraryImport("libX11.so.6")]
    private static partial int XkbGetState(nint display, uint keyboard, Span<byte> state);

    [LibraryImport("libX11.so.6")]
    private static partial nint XkbKeycodeToKeysym(nint display, byte key, int layout, int level);
}
