namespace Gloamcraft.Framework;

public partial class NScrollableList
{
    /// <summary>An entry between two items that leaves a gap in the list. It has no renderer.</summary>
    public class GapBetweenRenderers(Dimension gapSize)
    {
        /// <summary>The size is in scaled pixels.</summary>
        public GapBetweenRenderers(float gapSize)
            : this(new Dimension(gapSize))
        {
        }

        public Dimension GapSize { get; } = gapSize;
    }
}
