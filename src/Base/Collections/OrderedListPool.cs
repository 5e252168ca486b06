namespace Gloamcraft.Base;

/// <summary>Lends empty ordered lists on one comparison.</summary>
public class OrderedListPool<ElementType>(Comparison<ElementType> comparer, int initialCapacity = 0)
    : BasePool<OrderedList<ElementType>>(() => new OrderedList<ElementType>(comparer), initialCapacity)
{
    public override void Release(OrderedList<ElementType> itemToStore)
    {
        itemToStore?.Clear();
        base.Release(itemToStore!);
    }
}
