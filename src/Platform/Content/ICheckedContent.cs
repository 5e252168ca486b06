namespace Gloamcraft.Platform;

/// <summary>
/// A component that needs more of its template or scene than fields can say. <see cref="Content.Check"/> asks it, without
/// waking it, and names its line with whatever it reports.
/// </summary>
public interface ICheckedContent
{
    void Check(Action<string> report);
}
