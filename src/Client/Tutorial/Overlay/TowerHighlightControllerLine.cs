namespace Gloamcraft.Client;

/// <summary>A row of the towers' highlight: two holes between spacers.</summary>
public sealed class TowerHighlightControllerLine : Addon<NGroup>
{
    [Authored(Required = true)] private NComponent leftSpacer, leftSprite, middleSpacer, rightSprite;

    /// <summary>Square holes of the size, with their middles at the two places.</summary>
    public void Frame(float left, float right, float size)
    {
        MyComponent.Height = leftSprite.Width = rightSprite.Width = size;
        (leftSpacer.Width, middleSpacer.Width) = (left - size / 2, right - left - size);
        MyComponent.ForceResize();
    }
}
