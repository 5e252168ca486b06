namespace Gloamcraft.Game;

/// <summary>A command of the program, which is run when the program is called with its name.</summary>
internal abstract class Command
{
    /// <summary>The first word on the command line. It is empty for the command that starts the game.</summary>
    public abstract string Name { get; }

    /// <summary>The arguments after the name, for example "&lt;scene&gt; [--size WxH]".</summary>
    public abstract string Usage { get; }

    /// <summary>A single line for the overview of commands.</summary>
    public abstract string Summary { get; }

    /// <summary>One line per argument and option.</summary>
    public virtual string Details => "";

    /// <summary>
    /// Returns the exit code: 0 for success and 1 for an error. Throws <see cref="UsageException"/> for wrong arguments.
    /// </summary>
    public abstract int Run(Arguments arguments);
}
