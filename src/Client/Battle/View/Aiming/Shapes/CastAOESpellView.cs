using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>A circle as wide as the spell reaches.</summary>
public sealed class CastAOESpellView : CastSpellView
{
    protected override void OnViewActivated()
    {
        base.OnViewActivated();
        Markers.SetRadius(Marker, (float)Spell!.Settings!.SpellRadius);
    }

    protected override void StartPrecastAnimation(Spell scheduled)
    {
        base.StartPrecastAnimation(scheduled);
        Markers.SetRadius(Marker, (float)scheduled.SpellRadius);
    }
}
