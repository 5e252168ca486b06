/*
 * Steps a drawn card's prefab through its burn animation, checking that it is opaque after the
 * first step, fully transparent at the end, and that 80 steps allocate nothing.
 */
namespace Gloamcraft.Client.Tests;

public sealed class DrawnCardTests
{
    [Fact]
    public void Burning_card_fades_without_allocating()
    {
        using var stage = new LayoutStage();
        var card = (NextCardRenderer)GuiUtil.InstantiateNComponent(stage.Root, "UIPrefabs/Battle/Hand/DrawnCard")!;
        Assert.Equal(0, Garbage.Of(() => stage.Host.Step(frames: 80), first: () =>
        {
            card.BurnCardAnimation();
            stage.Host.Step();
            Assert.Equal(1f, card.Alpha);
        }));
        Assert.Equal(0f, card.Alpha, 3);
    }
}
