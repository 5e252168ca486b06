using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Makes the view with which a card is aimed. Each is new, and is destroyed after its use.</summary>
public static class CastSpellViewPool
{
    public static SceneObject? LoadTemplate(SpellSettings settings) =>
        NResources.Load<SceneObject>(
            ViewPool.TemplatePath(ViewableBattleObject.CastingTemplatesFolder, settings.CastingTemplateName));

    public static CastSpellView? Fetch(CardInfo? card, NVector2 position)
    {
        if (card?.CardInHandInfo.Settings is not { } settings || ShownBattle.Current.IsSpectating)
            return null;
        if (LoadTemplate(settings)?.GetComponent<CastSpellView>() is not { } template)
            return null;
        var view = Platform.Content.Clone(template);
        view.Card = card;
        view.Data = card.CreateSpell(position, null);
        view.ViewActivated();
        return view;
    }
}
