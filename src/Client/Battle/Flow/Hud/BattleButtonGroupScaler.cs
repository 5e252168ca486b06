namespace Gloamcraft.Client;

/// <summary>Changes the size of the battle button and of the group around it on narrow screens.</summary>
public class BattleButtonGroupScaler : Addon<NGroup>
{
    [Authored] public Dimension FightButtonWidth = new(270f);
    [Authored] public Dimension FightButtonHeight = new(100f);
    [Authored(Required = true)] public NGroup FightButtonHolder;
    [Authored] public Dimension MyHorizontalCenterOffset = new(125f);

    [Authored(Required = true)] private NComponent spacer;
    [Authored] private Dimension minWidthForScale;
    [Authored] private Dimension groupWidthOnTablet;
    [Authored] private Dimension spacerHeightOnTablet;

    public void SetScaling()
    {
        if (GetComponentInParents<NRoot>() is not { } root || root.CalculatedWidth >= minWidthForScale)
            return;
        MyComponent.Width = groupWidthOnTablet;
        spacer.Height = spacerHeightOnTablet;
        MyComponent.LayoutSettings!.CenterHorizontalOffset.SetAbsoluteDimension(MyHorizontalCenterOffset);
        FightButtonHolder.Resize(FightButtonWidth, FightButtonHeight);
        MyComponent.ForceResize();
        MyComponent.Parent?.ForceResize();
    }

    protected override void EngineStart()
    {
        base.EngineStart();
        SetScaling();
    }
}
