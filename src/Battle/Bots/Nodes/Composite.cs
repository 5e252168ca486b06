using System.Text;

namespace Gloamcraft.Battle;

/// <summary>A node with an ordered list of children. Each child is a node or the number of a registered leaf.</summary>
public abstract class Composite<T> : Behaviour<T>
{
    private const string ArgumentOutOfRangeMessage =
        "Should be in the range of [0, {0}). The requested index was {1}, this behaviour is:{2}";

    private readonly List<object> children = new();

    protected Composite()
    {
    }

    protected Composite(object[] initialChildren)
    {
        ArgumentNullException.ThrowIfNull(initialChildren);
        foreach (var child in initialChildren)
            AddChild(child);
    }

    public int Count => children.Count;

    public Behaviour<T> this[int index]
    {
        get
        {
            CheckIndex(index);
            return Resolve(children[index], Owner);
        }
        set
        {
            CheckIndex(index);
            ArgumentNullException.ThrowIfNull(value);
            children[index] = value;
        }
    }

    public override T Owner
    {
        get => base.Owner;
        set
        {
            base.Owner = value;
            for (var i = 0; i < children.Count; i++)
                this[i].Owner = value;
        }
    }

    public override void Abort()
    {
        base.Abort();
        for (var i = 0; i < children.Count; i++)
            this[i].Abort();
    }

    public override void Reset()
    {
        base.Reset();
        for (var i = 0; i < children.Count; i++)
            this[i].Reset();
    }

    protected override void OnCleanUp()
    {
        for (var i = 0; i < children.Count; i++)
            this[i].Cleanup();
    }

    public override string Print(int indent)
    {
        var blanks = new string(' ', indent);
        var text = new StringBuilder(blanks).Append(GetType().Name).Append('\n').Append(blanks).Append("{\n");
        foreach (var child in children)
            text.Append(blanks).Append(((Behaviour<T>)child).Print(indent + 4)).Append('\n');
        return text.Append(blanks).Append('}').ToString();
    }

    public virtual void AddChild(object child)
    {
        ArgumentNullException.ThrowIfNull(child);
        Adopt(child);
        children.Add(child);
    }

    public virtual bool RemoveChild(object child)
    {
        ArgumentNullException.ThrowIfNull(child);
        return children.Remove(child);
    }

    public virtual void ClearChildren() => children.Clear();

    private void CheckIndex(int index)
    {
        if (index >= 0 && index < children.Count)
            return;
        throw new ArgumentOutOfRangeException(
            nameof(index), string.Format(ArgumentOutOfRangeMessage, Count, index, GetType().Name));
    }
}
