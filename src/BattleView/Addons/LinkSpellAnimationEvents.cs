namespace Gloamcraft.BattleView;

/// <summary>Receives the event in a link's animation clip that marks the moment of the hit.</summary>
public sealed class LinkSpellAnimationEvents : SceneBehaviourProxy, ICheckedContent
{
    public void OnLinkHit() => GetComponentInParents<LinkSpellView>()?.OnHitAnimated();

    public void Check(Action<string> report) => this.ExpectClipEvents(report, nameof(OnLinkHit));
}
