namespace Gloamcraft.Client;

/// <summary>One row of the highlight for the towers, with two openings between spacers.</summary>
public sealed class TowerHighlightControllerLine : Addon<NGroup>
{
    [Authored(Required = true)] private NComponent leftSpacer, leftSprite, middleSpacer, rightSprite;

    /// <summary>Places two square openings with their centres at the given positions.</summary>
    public void Frame(float left, float right, float size)
    {
        MyComponent.Height = leftSprite.Width = rightSprite.Width = size;
        leftSpacer.Width = left - size / 2;
        middleSpacer.Width = right - left - size;
        MyComponent.ForceResize();
    }
}
