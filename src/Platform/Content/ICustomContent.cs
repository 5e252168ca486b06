namespace Gloamcraft.Platform;

/// <summary>A class whose file has a form of its own, such as a material or a state machine.</summary>
public interface ICustomContent
{
    /// <summary>Called in place of setting fields. Faults go to <see cref="ContentElement.Report"/>.</summary>
    void ReadContent(ContentElement element);
}
