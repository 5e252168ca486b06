namespace Gloamcraft.Battle;

/// <summary>
/// Computes one hash of everything that is written to it. Equal states must give equal hashes on every peer, so the written
/// values, their order and the omitted values (texts, sub-levels, inversion) must never change.
/// </summary>
public class HashCodeStreamWriterZl : SerializationStreamWriter, ISerializationStreamWriterZl
{
    public const int HashMultiplier = 397;

    private readonly Dictionary<object, int> alreadyWrittenObjects = new(4096, ReferenceEqualityComparer.Instance);
    private int currentHash;
    private int idGenerator;

    public HashCodeStreamWriterZl() => Reset();

    public int CurrentHash => currentHash;

    public void Reset()
    {
        idGenerator = 0;
        alreadyWrittenObjects.Clear();
        currentHash = HashMultiplier;
    }

    public void AddHash(int hashToAdd) => currentHash = hashToAdd ^ unchecked(currentHash * HashMultiplier);

    public int GetNextId() => ++idGenerator;

    public override void Write(byte value) => AddHash(value);
    public override void Write(int value) => AddHash(value);
    public override void Write(long value) => AddHash(unchecked((int)value ^ (int)(value >> 32)));
    public override void Write(float value) => AddHash(BitConverter.SingleToInt32Bits(value));
    public override void Write(double value) => Write(BitConverter.DoubleToInt64Bits(value));
    public override void Write(bool value) => AddHash(value ? 1 : 0);
    public override void Write(char value) => AddHash(value);

    public override void Write(string? value)
    {
    }

    public override void WriteStruct<T>(T value) => Write((object?)value);

    public override void Write(IWritableToStream? value)
    {
        if (!AddHeader(value))
            return;
        AddHash(value!.ClassId);
        value.WriteToStream(this);
    }

    public override bool BeginList<T>(List<T>? list)
    {
        if (!AddHeader(list))
            return false;
        AddHash(list!.Count);
        return true;
    }

    public override void EndList()
    {
    }

    public virtual void WriteStatModifier(in StatModifier value)
    {
        Write(value.UseSetBaseTo);
        if (value.UseSetBaseTo)
        {
            WriteNFloat(value.SetBaseTo);
            return;
        }
        WriteNFloat(value.Absolute);
        WriteNFloat(value.RelativeToBase);
        WriteNFloat(value.RelativeDecrease);
    }

    public virtual void WriteGameTime(GameTime value) => Write(value.Time.Ticks);

    public virtual void WriteNVector2(NVector2 value)
    {
        WriteNFloat(value.x);
        WriteNFloat(value.y);
    }

    public virtual void WriteSpellDefinition(SpellDefinition value)
    {
        Write((int)value.SpellType);
        Write(value.Level);
        Write(value.Count);
        Write(value.IsNew);
    }

    public virtual void WriteNFloat(NFloat value) => Write(value.RawIntRepresentation);

    /// <summary>
    /// Returns true if the object has not been hashed since the last reset. Its contents must then be written next.
    /// </summary>
    private bool AddHeader(object? value)
    {
        if (value == null)
        {
            AddHash(HashMultiplier);
            return false;
        }
        if (alreadyWrittenObjects.TryGetValue(value, out var id))
        {
            AddHash(id);
            return false;
        }
        id = GetNextId();
        alreadyWrittenObjects.Add(value, id);
        AddHash(id);
        return true;
    }
}
