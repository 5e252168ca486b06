namespace Gloamcraft.BattleView;

/// <summary>Below a link's view: the link's clip tells it the moment at which it is seen to hit.</summary>
public sealed class LinkSpellAnimationEvents : SceneBehaviourProxy, ICheckedContent
{
    public void OnLinkHit() => GetComponentInParents<LinkSpellView>()?.OnHitAnimated();

    public void Check(Action<string> report) => this.ExpectClipEvents(report, nameof(OnLinkHit));
}
