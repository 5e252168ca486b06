namespace Gloamcraft.Framework;

public sealed record ToastMessage(string Text);
