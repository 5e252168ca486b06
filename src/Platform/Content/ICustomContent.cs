namespace Gloamcraft.Platform;

/// <summary>A class that reads its own file format, such as a material or a state machine.</summary>
public interface ICustomContent
{
    /// <summary>Called instead of setting the fields. Errors are reported by <see cref="ContentElement.Report"/>.</summary>
    void ReadContent(ContentElement element);
}
