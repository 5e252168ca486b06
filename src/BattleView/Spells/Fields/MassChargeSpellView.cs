using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>The affected units are shown by the views of the spell for a single charge.</summary>
public sealed class MassChargeSpellView : SpellView
{
    public override void PreloadDependencies(BattleResourcesLoader loader)
    {
        base.PreloadDependencies(loader);
        loader.LoadSpell(SpellType.Divine_08_Charge, withCastingTemplate: false);
    }
}
