namespace Gloamcraft.Battle;

/// <summary>
/// Provides temporary lists and takes them all back at once. A list may be used until the next clean-up. The caller must not
/// return it.
/// </summary>
public class TemporaryListProvider : EventDispatcher
{
    private readonly List<Loan> loans = new();
    private int used;

    public List<T> GetTempList<T>()
    {
        var list = TemporaryLists.Fetch<T>();
        if (used == loans.Count)
            loans.Add(default);
        loans[used++] = new Loan(list, Return<T>.Instance);
        return list;
    }

    public List<T> GetTempList<T>(IEnumerable<T> source)
    {
        var list = GetTempList<T>();
        list.AddRange(source);
        return list;
    }

    public void CleanUpMemory()
    {
        for (var i = 0; i < used; i++)
        {
            loans[i].GiveBack(loans[i].List);
            loans[i] = default;
        }
        used = 0;
    }

    private readonly record struct Loan(object List, Action<object> GiveBack);

    private static class Return<T>
    {
        public static readonly Action<object> Instance = list => TemporaryLists.Release((List<T>)list);
    }
}
