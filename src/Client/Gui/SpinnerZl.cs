namespace Gloamcraft.Client;

/// <summary>The game's loading spinner. Its 3D template is created when the spinner is first shown.</summary>
public class SpinnerZl : NComponent6D
{
    private const string TemplatePath = "UIPrefabs/SpinnerZl";

    private Spinner3D? spinner;

    public void Show()
    {
        if (!spinner.Alive())
            spinner = InstantiateTemplate<Spinner3D>(TemplatePath);
        AudioSystem.PostEvent("UI_LOADING_SPINNER_START");
        VisibleAndEnabled = true;
    }

    public void Hide()
    {
        if (Visible)
            AudioSystem.PostEvent("UI_LOADING_SPINNER_STOP");
        VisibleAndEnabled = false;
    }
}

public class Spinner3D : SceneBehaviourProxy, NComponent6DScalingParams
{
    [Authored] private float templateSize = 2f;

    public Vector3 TemplateScale(float width, float height) => Vector3.One * (templateSize * height);
}

/// <summary>A spinner made of two sprites.</summary>
public class DummyUtilSpinner : NComponent
{
    private const float FrameRate = 5f;

    private static readonly List<string> SpriteNames = ["Beveled Outline", "Flat Outline"];

    protected override void OnStart()
    {
        base.OnStart();
        if (Sprite is not { } sprite)
            return;
        // The animation stops by itself when the sprite is destroyed.
        sprite.SpriteNameAnimation = new SpriteNameAnimation(sprite, SpriteNames) { FrameRate = FrameRate };
        sprite.SpriteNameAnimation.StartAnimation();
    }
}
