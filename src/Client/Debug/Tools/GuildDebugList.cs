using System.Linq;

namespace Gloamcraft.Client;

public sealed class GuildDebugList : DebugButtonList
{
    private static readonly int[] Contributions = [1, 6, 35, 100];

    protected override DebugButtonData[] DebugButtons =>
    [
        .. Enum.GetValues<WidgetState>().Select(
            state => new DebugButtonData($"Set chest to {state.ToString().ToUpperInvariant()}", () =>
                GuildCommands.GuildChestState(state))),
        .. Contributions.Select(points =>
            new DebugButtonData($"Guild chest +{points}", () => GuildCommands.GuildChestVFX(points))),
    ];
}
