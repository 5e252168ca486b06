using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Creates the views for aiming cards. They are not pooled: each is created for one use and then destroyed.</summary>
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
