namespace Gloamcraft.Client;

/// <summary>The name and description of a card, which slide in one after the other.</summary>
public sealed class SpellTitleDescription : SceneBehaviourProxy
{
    private const float Way = 20, Duration = 0.3f, DescriptionDelay = 0.1f;

    [Authored(Required = true)] private NLabel titleComponent, descriptionComponent;

    public void Show(string title, string description)
    {
        titleComponent.Label!.Text = title;
        descriptionComponent.Label!.Text = description;
        PlayEnterAnimation();
    }

    public void PlayEnterAnimation()
    {
        Hide();
        AddAnimation01(t => Enter(titleComponent, t), Duration);
        AddAnimation01(t => Enter(descriptionComponent, t), Duration, DescriptionDelay);
    }

    public void Hide()
    {
        StopAllAnimations(skipCallback: true);
        titleComponent.Alpha = descriptionComponent.Alpha = 0;
    }

    private static void Enter(NLabel label, float t)
    {
        label.X = (1 - t) * Way;
        label.Alpha = t;
    }
}
