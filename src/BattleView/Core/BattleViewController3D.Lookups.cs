using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

public sealed partial class BattleViewController3D
{
    private WizardView? dummyWizard;

    /// <summary>If an object was created again with a known id, it uses the existing view for that id.</summary>
    public BattleObjectView? GetView(ViewableBattleObject? battleObject)
    {
        if (battleObject == null || !viewMap.TryGetValue(battleObject.InstanceId, out var view))
            return null;
        if (!view.Alive())
        {
            viewMap.Remove(battleObject.InstanceId);
            return null;
        }

        if (view.Data != battleObject)
            view.Data = battleObject;
        return view;
    }

    public CreepView? GetCreepView(Creep? creep) => GetViewAs<CreepView>(creep);

    public MinionView? GetMinionView(Creep? creep) => GetViewAs<MinionView>(creep);

    public SpellView? GetSpellView(Spell? spell) => GetView(spell) as SpellView;

    /// <summary>Returns an empty placeholder while the wizard of that side has no view.</summary>
    public CreepView GetWizard(CreepOwner owner)
    {
        if (GetView(ShownBattle.Current.Simulator?.Controller.GetWizard(owner)) is CreepView view)
            return view;
        if (!dummyWizard.Alive())
        {
            dummyWizard = new SceneObject("Wizard Dummy").AddComponent<WizardView>();
            dummyWizard.Transform.Position = NVector2.DummyWizardPosition.ToWorldPosition(0);
        }

        return dummyWizard;
    }

    private T? GetViewAs<T>(Creep? creep)
        where T : BattleObjectView
    {
        var view = GetView(creep);
        if (view is not (null or T))
            NLog.FatalError($"Failed to cast to {typeof(T).Name} for {creep}");
        return view as T;
    }
}
