/*
 * Passes each call on to a list that the first AddSubRenderer creates, so calls before that do
 * nothing and RemoveSubRenderer returns false.
 */
namespace Gloamcraft.Framework;

/// <summary>Forwards calls to several list renderers, in the order in which they were added.</summary>
public sealed class NRenderersCollection
{
    private List<NRenderer>? renderers;

    public object? Data
    {
        // List.ForEach throws InvalidOperationException if a renderer adds or removes a
        // sub-renderer of this collection while it handles the call.
        set => renderers?.ForEach(renderer => renderer.Data = value);
    }

    public void AddSubRenderer(NRenderer renderer) => (renderers ??= new(2)).Add(renderer);

    public bool RemoveSubRenderer(NRenderer renderer) => renderers?.Remove(renderer) ?? false;

    public void Select() => renderers?.ForEach(renderer => renderer.Select());

    public void Deselect() => renderers?.ForEach(renderer => renderer.Deselect());

    public void Highlight() => renderers?.ForEach(renderer => renderer.Highlight());

    public void Unhighlight() => renderers?.ForEach(renderer => renderer.Unhighlight());

    public void Refresh() => renderers?.ForEach(renderer => renderer.Refresh());
}
