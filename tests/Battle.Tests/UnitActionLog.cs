namespace Gloamcraft.Battle.Tests;

/// <summary>
/// Logs why a unit acts as it does: each change of its action with the thought or spell that chose it, and each event that its
/// view would get. Pass it to the <see cref="TestBattle"/>.
/// </summary>
internal sealed class UnitActionLog : IViewScheduler
{
    private readonly List<string> lines = [];
    private Creep? watched;

    public List<string> Of(Creep creep, BattleSimulator simulator, int ticks)
    {
        watched = creep;
        var last = "";
        for (var i = 0; i < ticks; i++)
        {
            var before = lines.Count;
            simulator.Run();
            var line = $"{creep.CurrentActionType} by {creep.Brain.Reason?.GetType().Name ?? "nobody"}";
            if (line != last)
                lines.Insert(before, last = line);
        }
        return lines;
    }

    public override void OnViewEvent(ViewEvent viewEvent)
    {
        if (viewEvent.View == watched)
            lines.Add(viewEvent.Type.ToString());
    }
}
