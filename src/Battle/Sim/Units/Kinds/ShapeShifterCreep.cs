namespace Gloamcraft.Battle;

/// <summary>On arrival it becomes a copy of a random unit on the field.</summary>
public partial class ShapeShifterCreep : Minion
{
    protected override void OnSpecialAction()
    {
        var models = controller!.GetTempList<Creep>();
        var creeps = controller.AllCreeps;
        for (var i = 0; i < creeps.Count; i++)
        {
            if (creeps[i] is not WizardCreep && creeps[i].Type != UnitType.ShapeShifter)
                models.Add(creeps[i]);
        }

        if (models.Count == 0)
        {
            Deactivate();
            return;
        }
        controller.Simulator.RandomnessProvider.Shuffle(models);
        var model = models[0];
        var level = new LevelInfo(SpawnShapeShifterSpellSettings.LevelFor(model.Rarity, Level), 0, model.Rarity, false);
        // The upgrade table of a more common unit may end below the requested level.
        Transmute(model.Type, level.Table?.ClampLevel(level) ?? level, null);
    }
}
