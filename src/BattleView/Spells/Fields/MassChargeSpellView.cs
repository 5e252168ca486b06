using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Its units are shown by the views of the single charge.</summary>
public sealed class MassChargeSpellView : SpellView
{
    public override void PreloadDependencies(BattleResourcesLoader loader)
    {
        base.PreloadDependencies(loader);
        loader.LoadSpell(SpellType.Divine_08_Charge, withCastingTemplate: false);
    }
}
