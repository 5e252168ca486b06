using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

public partial class SpellView
{
    protected void Post(string audioEvent) => AudioSystem.PostEvent(audioEvent, SceneObject);

    /// <summary>Plays a sound at the unit, or at this view if the unit has no view.</summary>
    protected void PostOn(Creep? creep, string audioEvent) => AudioSystem.PostEvent(audioEvent, ObjectOf(creep) ?? SceneObject);

    protected void PostOnTarget(string audioEvent) => PostOn(spell.SingleTarget, audioEvent);

    private static bool IsBuffForOwnUnits(Spell spell) =>
        spell.Settings is { IsBuffSpell: true, Targets: SettingsTargets.YourOwn };

    /// <summary>Plays a voice line of the wizard when a unit gets a second buff.</summary>
    private void CheckCoolMoveBuff()
    {
        if (!IsBuffForOwnUnits(spell) || spell.MyWizardPlayer is not { } player || !spell.Targets.Exists(HasSeveralBuffs))
            return;
        var wizard = ObjectOf(spell.MyWizard);
        if (wizard != null)
            AudioSystem.StopAll(wizard);
        AudioEvents.VOWizardCoolCombo.Post(player.WizardType, wizard);
    }

    private bool HasSeveralBuffs(Creep creep)
    {
        var buffs = 0;
        for (var i = 0; i < creep.ActiveSpells.Count; i++)
        {
            if (creep.ActiveSpells[i].Owner == spell.Owner && IsBuffForOwnUnits(creep.ActiveSpells[i]))
                buffs++;
        }

        return buffs > 1;
    }
}
