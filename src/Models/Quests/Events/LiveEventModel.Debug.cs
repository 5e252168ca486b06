using System.Text;
using Gloamcraft.Battle;

namespace Gloamcraft.Models;

/// <summary>Changes for the debug tools. The next state from the server overwrites them.</summary>
public sealed partial class LiveEventModel
{
    public void AddProgressOnClient()
    {
        if (!IsActive || IsMaxedOut)
            return;

        liveEventState.currentProgress++;
        DispatchModelUpdated();
    }

    public void AddFailOnClient()
    {
        if (!IsActive || MaxFailsReached)
            return;

        liveEventState.currentFails++;
        DispatchModelUpdated();
    }

    public void LogDeck(StringBuilder sb)
    {
        sb.AppendLine("---Deck---");
        foreach (var type in Deck)
            sb.AppendLine(((SpellType)type).ToString());
    }

    public void LogState(StringBuilder sb)
    {
        LogDeck(sb);
        SceneObjectCommands.DumpObject(liveEventState, sb);
    }
}
