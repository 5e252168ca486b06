namespace Gloamcraft.Base;

public partial class OrderedList<ElementType>
{
    public ReusableEnumerator<ElementType> GetNormalEnumerator()
    {
        SortIfNeeded();
        var walk = EnumeratorFactory<NormalEnumerator>.Pool.Fetch();
        walk.Reuse(this);
        return walk;
    }

    /// <summary>Enumerates from the last element to the first.</summary>
    public ReusableEnumerator<ElementType> Reverse()
    {
        SortIfNeeded();
        var walk = EnumeratorFactory<ReverseEnumerator>.Pool.Fetch();
        walk.Reuse(this);
        return walk;
    }

    public ReusableEnumerator<ElementType> Where(Predicate<ElementType> predicate, bool reverse = false)
    {
        SortIfNeeded();
        var walk = reverse
            ? EnumeratorFactory<PredicateReverseEnumerator>.Pool.Fetch()
            : EnumeratorFactory<PredicateEnumerator>.Pool.Fetch();
        walk.Reuse(this, predicate);
        return walk;
    }

    private abstract class SafeReusableEnumerator : ReusableEnumerator<ElementType>
    {
        protected OrderedList<ElementType> list;
        private int version;

        public override ElementType Current
        {
            get
            {
                CheckVersion();
                return current;
            }
        }

        public void Reuse(OrderedList<ElementType> walked)
        {
            list = walked;
            version = walked.version;
            Reuse();
        }

        public override bool MoveNext()
        {
            CheckVersion();
            return base.MoveNext();
        }

        public override void Reset()
        {
            CheckVersion();
            base.Reset();
        }

        protected bool StepForward()
        {
            if (next < 0 || next >= list.Count)
                return false;
            current = list.elements[next++];
            return true;
        }

        protected bool StepBack()
        {
            // The list may have become shorter, because elements can be removed during the enumeration.
            next = Math.Min(next, list.Count);
            if (next <= 0)
                return false;
            current = list.elements[--next];
            return true;
        }

        protected override void OnDispose() => list = null!;

        private void CheckVersion()
        {
            if (version != list.version)
                throw new InvalidOperationException("Collection was modified; enumeration operation may not execute.");
        }
    }

    private sealed class NormalEnumerator : SafeReusableEnumerator
    {
        protected override bool MoveNextImplementation() => StepForward();

        protected override void ResetImplementation() => next = 0;

        protected override void OnDispose()
        {
            base.OnDispose();
            EnumeratorFactory<NormalEnumerator>.Pool.Release(this);
        }
    }

    private sealed class ReverseEnumerator : SafeReusableEnumerator
    {
        protected override bool MoveNextImplementation() => StepBack();

        protected override void ResetImplementation() => next = list.Count;

        protected override void OnDispose()
        {
            base.OnDispose();
            EnumeratorFactory<ReverseEnumerator>.Pool.Release(this);
        }
    }

    private class PredicateEnumerator : SafeReusableEnumerator
    {
        protected Predicate<ElementType> predicate;

        public void Reuse(OrderedList<ElementType> walked, Predicate<ElementType> filter)
        {
            predicate = filter;
            Reuse(walked);
        }

        protected override bool MoveNextImplementation()
        {
            while (StepForward())
            {
                if (predicate(current))
                    return true;
            }
            return false;
        }

        protected override void ResetImplementation() => next = 0;

        protected override void OnDispose()
        {
            base.OnDispose();
            predicate = null!;
            ReturnToPool();
        }

        protected virtual void ReturnToPool() => EnumeratorFactory<PredicateEnumerator>.Pool.Release(this);
    }

    private sealed class PredicateReverseEnumerator : PredicateEnumerator
    {
        protected override bool MoveNextImplementation()
        {
            while (StepBack())
            {
                if (predicate(current))
                    return true;
            }
            return false;
        }

        protected override void ResetImplementation() => next = list.Count;

        protected override void ReturnToPool() => EnumeratorFactory<PredicateReverseEnumerator>.Pool.Release(this);
    }
}
