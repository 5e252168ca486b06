namespace Gloamcraft.Framework;

/// <summary>Notifies subscribers when the characters of a font were rendered again.</summary>
public static class EngineFontExtensions
{
    private static readonly Dictionary<Font, HashSet<Action>> Actions = [];

    static EngineFontExtensions() => Font.TextureRebuilt += OnTextureRebuilt;

    public static void SubscribeOnTextureRebuild(this Font font, Action action)
    {
        ArgumentNullException.ThrowIfNull(font);
        ArgumentNullException.ThrowIfNull(action);
        if (!Actions.TryGetValue(font, out var known))
            Actions[font] = known = [];
        known.Add(action);
    }

    public static void UnsubscribeFromTextureRebuild(this Font font, Action action)
    {
        ArgumentNullException.ThrowIfNull(font);
        ArgumentNullException.ThrowIfNull(action);
        if (Actions.TryGetValue(font, out var known))
            known.Remove(action);
    }

    private static void OnTextureRebuilt(Font font)
    {
        if (!Actions.TryGetValue(font, out var known))
            return;
        // Labels subscribe and unsubscribe while they update their layout, so the loop runs over a copy.
        var copy = TemporaryLists.Fetch<Action>();
        copy.AddRange(known);
        foreach (var action in copy)
        {
            try
            {
                action();
            }
            catch (Exception e)
            {
                NLog.FatalError("Exception after a font's texture was rebuilt", e);
            }
        }
        TemporaryLists.Release(copy);
    }
}
