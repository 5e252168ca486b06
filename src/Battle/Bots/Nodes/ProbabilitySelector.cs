/*
 * Keeps two collections in step: the composite's child list, which the inherited selector walks,
 * and a list of weights in insertion order. Adding, removing and clearing change both. On entry,
 * OnInitialize rebuilds the child list by drawing children one at a time without replacement, and
 * the inherited update then follows that order. A draw needs the provider given to the
 * constructor.
 */
using System.Linq;

namespace Gloamcraft.Battle;

/// <summary>Tries its children in a random order, drawn by their weights each time the node is entered.</summary>
public class ProbabilitySelector<T> : BaseSelector<T>
{
    /// <summary>In the order in which children were added. The random draw depends on this order.</summary>
    private readonly List<KeyValuePair<Behaviour<T>, NFloat>> childrenWithWeightsMap = new();

    private readonly RandomnessProvider? randomnessProvider;

    public ProbabilitySelector()
    {
    }

    public ProbabilitySelector(
        IEnumerable<KeyValuePair<Behaviour<T>, NFloat>> initialChildrenWithWeightsMap, RandomnessProvider randomnessProvider)
    {
        ArgumentNullException.ThrowIfNull(initialChildrenWithWeightsMap);
        this.randomnessProvider = randomnessProvider;
        foreach (var (child, weight) in initialChildrenWithWeightsMap)
            AddChild(child, weight);
    }

    public void AddChild(Behaviour<T> child, NFloat weight)
    {
        if (IsRunning)
            throw new InvalidOperationException("You can't add a child to a Probability Selector while it is running!");
        if (weight < NFloat.Zero)
            throw new ArgumentOutOfRangeException(nameof(weight), weight, "Should be non-negative");
        ArgumentNullException.ThrowIfNull(child);
        // A child may be listed only once. With a duplicate, Count would be 2 while the draw can
        // pick just one child, and its loop would never end.
        if (childrenWithWeightsMap.Exists(pair => pair.Key == child))
            throw new ArgumentException("The child has a weight already.", nameof(child));
        childrenWithWeightsMap.Add(new(child, weight));
        base.AddChild(child);
    }

    public override void AddChild(object child) => throw new InvalidOperationException(
        "You can't add a child without it's weight to a Probability Selector! Use the AddChild(Behaviour, Weight) method.");

    public override bool RemoveChild(object child)
    {
        var removed = base.RemoveChild(child);
        return child is Behaviour<T> ? childrenWithWeightsMap.RemoveAll(pair => pair.Key == child) > 0 && removed : removed;
    }

    public override void ClearChildren()
    {
        base.ClearChildren();
        childrenWithWeightsMap.Clear();
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        SortChildrenUsingWeightedRandom();
    }

    protected virtual void SortChildrenUsingWeightedRandom()
    {
        var picked = new List<Behaviour<T>>(Count);
        var total = childrenWithWeightsMap.Aggregate(NFloat.Zero, (sum, pair) => sum + pair.Value);
        while (picked.Count < Count)
        {
            // With weights 1, 2 and 3 the total is 6. A draw of 2.5 becomes 1.5 and then -0.5, so
            // the second child is picked and the next draw runs up to 4. If rounding leaves the
            // draw positive past the last child, nothing is picked and the loop draws again.
            var draw = randomnessProvider!.Range(NFloat.Zero, total);
            foreach (var (child, weight) in childrenWithWeightsMap)
            {
                if (picked.Contains(child))
                    continue;
                draw -= weight;
                if (draw > NFloat.Zero)
                    continue;
                picked.Add(child);
                total -= weight;
                break;
            }
        }
        // The base versions are called because this class's own ClearChildren would also erase the
        // weights, and its AddChild(object) throws.
        base.ClearChildren();
        foreach (var child in picked)
            base.AddChild(child);
    }
}
