using System.IO;

namespace Gloamcraft.Server;

/// <summary>The disk has not accepted a change, which was therefore undone. The message tells the operator why.</summary>
internal sealed class NotSavedException(string reason, Exception cause) : IOException(reason, cause);
