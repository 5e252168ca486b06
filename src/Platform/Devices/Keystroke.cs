using System.Text;

namespace Gloamcraft.Platform;

/// <summary>A typed character, or a key that writes no character.</summary>
internal readonly record struct Keystroke(Rune Character, KeyCode Key, bool Shift, bool Control);
