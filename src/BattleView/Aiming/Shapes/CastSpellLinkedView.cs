using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Shows lines between the positions that a spell links, or a line from the wizard to a single target.</summary>
public sealed class CastSpellLinkedView : CastSpellView
{
    private const float LineWidth = 0.2f;
    private const float ShortestTurningLine = 0.01f;

    /// <summary>The template of a line along z, with its renderer on a child object.</summary>
    [Authored] private SceneObject? lineTemplate;

    private readonly List<Renderer> usedLines = [];

    protected override void OnUpdate(Spell spell, float dT)
    {
        base.OnUpdate(spell, dT);
        if (lineTemplate == null)
            return;
        if (spell is ILinkedSpell { LinkedPositions: var places })
        {
            MatchLineCount(Math.Max((places?.Count ?? 0) - 1, 0));
            for (var i = 0; i < usedLines.Count; i++)
                PositionLine(usedLines[i], places![i], places[i + 1]);
            return;
        }

        MatchLineCount(spell.IsSingleTarget && spell.CanBeCasted ? 1 : 0);
        if (usedLines is [var line])
            PositionLine(line, spell.MyWizardPosition, spell.ViewPosition);
    }

    protected override void EngineDestroy()
    {
        MatchLineCount(0);
        base.EngineDestroy();
    }

    private static void PositionLine(Renderer line, NVector2 from, NVector2 to)
    {
        var start = from.ToWorldPosition(0);
        var end = to.ToWorldPosition(0);
        var length = Vector3.Distance(start, end);
        line.Transform.Parent!.Position = (start + end) / 2;
        if (length > ShortestTurningLine)
            line.Transform.Parent.Forward = end - start;
        Markers.SetSize(line, length, LineWidth);
    }

    private void MatchLineCount(int count)
    {
        for (; usedLines.Count > count; usedLines.RemoveAt(usedLines.Count - 1))
            VFXPool.Instance.Release(lineTemplate!, usedLines[^1].OrNull()?.Transform.Parent!.SceneObject);
        while (usedLines.Count < count)
        {
            usedLines.Add(VFXPool.Instance.Fetch(lineTemplate!).GetComponentInChildren<Renderer>()!);
            Markers.Tint(usedLines[^1], Spell!);
        }
    }
}
