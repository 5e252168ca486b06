namespace Gloamcraft.Platform;

/// <summary>
/// A component that can check its template or scene for errors that the file format can't exclude. <see cref="Content.Check"/>
/// calls it without activating the component, and adds the component's line to each report.
/// </summary>
public interface ICheckedContent
{
    void Check(Action<string> report);
}
