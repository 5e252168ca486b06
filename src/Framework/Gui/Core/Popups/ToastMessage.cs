namespace Gloamcraft.Framework;

/// <param name="Cause">What was clicked, when that is what the message answers.</param>
public sealed record ToastMessage(string Text, NComponent? Cause = null);
