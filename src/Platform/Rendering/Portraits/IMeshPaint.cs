namespace Gloamcraft.Platform;

/// <summary>
/// Implemented by a component on the root of a figure whose shader changes the colours of its meshes. A portrait uses no shaders,
/// so it calls this method instead.
/// </summary>
public interface IMeshPaint
{
    Color32 Paint(Color32 ink);
}
