using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>A marker on the ground that shrinks towards the position where a spell is about to act.</summary>
public abstract class PrecastView : Component
{
    [Authored(Required = true)] protected AnimateScale animateScale;

    public void Show(Spell spell)
    {
        SceneObject.Active = true;
        Fit(spell);
    }

    protected abstract void Fit(Spell spell);
}
