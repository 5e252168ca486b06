namespace Gloamcraft.Base;

/// <summary>A pool of empty ordered lists with the same comparison.</summary>
public class OrderedListPool<ElementType>(Comparison<ElementType> comparer, int initialCapacity = 0)
    : BasePool<OrderedList<ElementType>>(() => new OrderedList<ElementType>(comparer), initialCapacity)
{
    public override void Release(OrderedList<ElementType> itemToStore)
    {
        itemToStore?.Clear();
        base.Release(itemToStore!);
    }
}
