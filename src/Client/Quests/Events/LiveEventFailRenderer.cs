using System.Collections;

namespace Gloamcraft.Client;

/// <summary>Shows one life, which is crossed out when it has been used. Its data is the number of used lives.</summary>
public class LiveEventFailRenderer : LiveEventRendererBase
{
    [Authored(Required = true)] public NComponent Failed;
    [Authored(Required = true)] public AnimationCurve FlyInScale, FlyInAlpha;

    public virtual bool Filled => Data is int used && Index < used;

    public IEnumerator PlayDefeatAnimation()
    {
        Failed.Visible = true;
        Failed.Alpha = 0;
        Failed.AddAnimation(scale => Failed.ScaleFromCenter(scale), FlyInScale);
        Failed.AddAnimation(alpha => Failed.Alpha = alpha, FlyInAlpha);
        yield return new WaitForSeconds(FlyInScale.Duration());
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        Failed.Visible = Filled;
    }
}
