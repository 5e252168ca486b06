namespace Gloamcraft.Framework;

public partial class NScrollableList
{
    /// <summary>An entry between items that leaves room along the list. It has no renderer.</summary>
    public class GapBetweenRenderers(Dimension gapSize)
    {
        /// <summary>In scaled pixels.</summary>
        public GapBetweenRenderers(float gapSize)
            : this(new Dimension(gapSize))
        {
        }

        public Dimension GapSize { get; } = gapSize;
    }
}
