/*
 * Supplies the start step of Stage, which runs the client's own program.
 */
using Gloamcraft.Client;

namespace Gloamcraft.Framework.Tests;

internal sealed partial class Stage
{
    private static partial void StartProgram() => ClientProgram.Start();
}
