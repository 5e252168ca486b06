using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Shows the dead units that the card would revive, each at the wizard's gate in its own lane.</summary>
public sealed class CastSpellResurrectView : CastSpellView
{
    [Authored] private Color previewUnitColor;

    private readonly List<Creep> viable = [];
    private readonly Dictionary<Creep, UnitPreview?> previews = [];

    protected override void EngineUpdate()
    {
        if (Spell is not ResurrectionSpell spell)
            return;
        spell.CreepsViableForResurrection(viable);
        foreach (var (creep, preview) in previews)
        {
            if (!viable.Contains(creep) && previews.Remove(creep))
                preview?.Dispose();
        }

        foreach (var creep in viable)
        {
            if (!previews.ContainsKey(creep))
                previews[creep] = CreatePreview(creep, spell.Forward.ToWorldPosition(0));
        }
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        foreach (var preview in previews.Values)
            preview?.Dispose();
    }

    private UnitPreview? CreatePreview(Creep fallen, Vector3 forward)
    {
        var position = new NVector2(fallen.MyWizardPosition.x, fallen.Position.Lane);
        var preview = UnitPreview.Create(fallen.Type, fallen.LevelInfo, Owner, position);
        preview?.Place(position, forward);
        preview?.Tint(previewUnitColor);
        preview?.Animation?.StopAllAnimations(skipCallback: true);
        return preview;
    }
}
