/*
 * Implements the two walks that NTransform hands out from its pools. StaticPostOrderTraversal and
 * StaticLevelOrderTraversal fetch an enumerator and pass the start node and options to Reuse,
 * Reset seeds a stack or queue with the start, and MoveNext works it off without recursion.
 * Disposal empties the container, drops the references and releases the enumerator, so a walk must
 * not be used after it was disposed.
 */
namespace Gloamcraft.Framework;

public sealed partial class NTransform
{
    public abstract class TreeEnumerator : ReusableEnumerator<NComponent>
    {
        private protected NTransform? nTransform;
        private protected Predicate<NComponent>? predicate;
        private protected bool isReversed;
        private protected bool enumerateSelf;

        internal void Reuse(NTransform start, Predicate<NComponent>? filter, bool reversed, bool withSelf)
        {
            nTransform = start;
            predicate = filter;
            isReversed = reversed;
            enumerateSelf = withSelf;
            Reuse();
        }

        public abstract override bool MoveNext();

        /// <summary>
        /// With enumerateSelf, a start that the predicate rejects gives an empty walk. Without it,
        /// the start is not tested and its children are still walked.
        /// </summary>
        private protected bool IsEmpty =>
            nTransform == null || enumerateSelf && predicate != null && !predicate(nTransform.nComponent);

        protected override bool MoveNextImplementation() => throw new NotImplementedException();

        /// <summary>
        /// Keeps an enumerator that waits in the pool from holding on to the tree and to what the
        /// predicate captured.
        /// </summary>
        private protected void Forget()
        {
            nTransform = null;
            predicate = null;
        }
    }

    public sealed class PostOrderEnumerator : TreeEnumerator
    {
        private readonly List<PostOrderNode> stack = new(32);

        public override void Reset()
        {
            stack.Clear();
            if (!IsEmpty)
                stack.Add(new PostOrderNode(nTransform!, 0));
        }

        public override bool MoveNext()
        {
            while (stack.Count > 0)
            {
                var (node, taken) = stack[^1];
                if (taken < node.Count)
                {
                    // The advanced count is stored before the child is pushed, while the parent is
                    // still on top. For A with children B and C, the stack goes (A,0), (A,1)(B,0),
                    // (A,1), (A,2)(C,0), (A,2), which returns B, C, A.
                    stack[^1] = new PostOrderNode(node, taken + 1);
                    var child = node.Child(taken, isReversed);
                    if (predicate == null || predicate(child))
                        stack.Add(new PostOrderNode(child.NTransform, 0));
                    continue;
                }

                stack.RemoveAt(stack.Count - 1);
                if (node == nTransform && !enumerateSelf)
                    continue;
                current = node.nComponent;
                return true;
            }

            return false;
        }

        protected override void OnDispose()
        {
            stack.Clear();
            Forget();
            EnumeratorFactory<PostOrderEnumerator>.Pool.Release(this);
        }

        private readonly record struct PostOrderNode(NTransform NTransform, int ChildrenTraversed);
    }

    public sealed class LevelOrderEnumerator : TreeEnumerator
    {
        private readonly Queue<NTransform> queue = new(32);

        public override void Reset()
        {
            queue.Clear();
            if (!IsEmpty)
                queue.Enqueue(nTransform!);
        }

        public override bool MoveNext()
        {
            while (queue.TryDequeue(out var node))
            {
                // Children are queued before their parent is returned, so a loop body that changes
                // the parent's child list no longer affects which of them are visited.
                for (var i = 0; i < node.Count; i++)
                {
                    var child = node.Child(i, isReversed);
                    if (predicate == null || predicate(child))
                        queue.Enqueue(child.NTransform);
                }

                if (node == nTransform && !enumerateSelf)
                    continue;
                current = node.nComponent;
                return true;
            }

            return false;
        }

        protected override void OnDispose()
        {
            queue.Clear();
            Forget();
            EnumeratorFactory<LevelOrderEnumerator>.Pool.Release(this);
        }
    }
}
