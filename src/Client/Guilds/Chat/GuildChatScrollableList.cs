using System.Runtime.CompilerServices;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>The rows of the chat. The height of each depends on the kind of message and its text.</summary>
public sealed class GuildChatScrollableList : NScrollableList
{
    /// <summary>An invisible row with the width of the others, used to measure heights.</summary>
    [Authored(Required = true)] private GuildChatMessageRenderer dummyRenderer;

    /// <summary>
    /// The heights are cached, because every new message makes the list request all of them, and text layout is slow.
    /// </summary>
    private readonly ConditionalWeakTable<ChatMessage, StrongBox<float>> heights = [];
    private (float Width, float Scale) measuredFor;

    public override float GetPrimaryRendererSize(object? item)
    {
        if (item is not ChatMessage message)
            return base.GetPrimaryRendererSize(item);
        if (measuredFor != (MainPanel.Width, Dimension.ScaledPixelScale))
        {
            heights.Clear();
            dummyRenderer.Width = MainPanel.Width;
            measuredFor = (MainPanel.Width, Dimension.ScaledPixelScale);
        }
        if (!heights.TryGetValue(message, out var height))
            heights.Add(message, height = new(dummyRenderer.HeightFor(message) ?? base.GetPrimaryRendererSize(item)));
        return height.Value;
    }
}
