using System.Runtime.CompilerServices;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>The lines of the chat, each as high as its kind and its text need.</summary>
public sealed class GuildChatScrollableList : NScrollableList
{
    /// <summary>Never seen, and as wide as the rows.</summary>
    [Authored(Required = true)] private GuildChatMessageRenderer dummyRenderer;

    /// <summary>Every new line makes the list ask for all heights again, and laying a text out is dear.</summary>
    private readonly ConditionalWeakTable<ChatMessage, StrongBox<float>> heights = [];
    private float measuredWidth;

    public override float GetPrimaryRendererSize(object? item)
    {
        if (item is not ChatMessage message)
            return base.GetPrimaryRendererSize(item);
        if (measuredWidth != MainPanel.Width)
        {
            heights.Clear();
            dummyRenderer.Width = measuredWidth = MainPanel.Width;
        }
        if (!heights.TryGetValue(message, out var height))
            heights.Add(message, height = new(dummyRenderer.HeightFor(message) ?? base.GetPrimaryRendererSize(item)));
        return height.Value;
    }
}
