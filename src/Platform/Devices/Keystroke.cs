using System.Text;

namespace Gloamcraft.Platform;

/// <summary>One thing that was typed: a character, or a key that writes none.</summary>
internal readonly record struct Keystroke(Rune Character, KeyCode Key, bool Shift, bool Control);
