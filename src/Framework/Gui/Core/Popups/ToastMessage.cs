namespace Gloamcraft.Framework;

/// <param name="Cause">The clicked component, when the message responds to a click.</param>
public sealed record ToastMessage(string Text, NComponent? Cause = null);
