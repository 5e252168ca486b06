/*
 * Carries one text immutably; two messages with equal text compare equal.
 */
namespace Gloamcraft.Client;

public sealed record ToastMessage(string Text);
