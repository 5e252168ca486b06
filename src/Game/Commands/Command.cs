namespace Gloamcraft.Game;

/// <summary>Something that the program does when it is called with this name.</summary>
internal abstract class Command
{
    /// <summary>The first word of the call; empty for playing.</summary>
    public abstract string Name { get; }

    /// <summary>What follows the name, such as "&lt;scene&gt; [--size WxH]".</summary>
    public abstract string Usage { get; }

    /// <summary>One line for the overview.</summary>
    public abstract string Summary { get; }

    /// <summary>One line for each argument and option.</summary>
    public virtual string Details => "";

    /// <summary>
    /// The exit code: 0 when it is done, 1 when it went wrong. A wrong call throws <see cref="UsageException"/>.
    /// </summary>
    public abstract int Run(Arguments arguments);
}
