/*
 * Declares the typed write calls that concrete writers implement, and breaks vectors and colors
 * down into them. A writer with a structured format overrides the virtual methods to keep the
 * components together. WriteColor converts to bytes first and then goes through WriteColor32, so
 * such an override covers both color types.
 */
namespace Gloamcraft.Base;

/// <summary>The base class of all writers.</summary>
public abstract class SerializationStreamWriter : ISerializationStreamWriter
{
    private bool isErrorShown;
    private string? nameOfFieldThatWillBeWrittenNext;

    public abstract void Write(byte value);
    public abstract void Write(int value);
    public abstract void Write(long value);
    public abstract void Write(float value);
    public abstract void Write(double value);
    public abstract void Write(bool value);
    public abstract void Write(char value);
    public abstract void Write(string? value);
    public abstract void WriteStruct<T>(T value);
    public abstract void Write(IWritableToStream? value);
    public abstract bool BeginList<T>(List<T>? list);
    public abstract void EndList();

    public virtual string? NameOfFieldThatWillBeWrittenNext
    {
        get => nameOfFieldThatWillBeWrittenNext;
        set => nameOfFieldThatWillBeWrittenNext = value;
    }

    // Writers without a structured format write the components one by one.

    public virtual void WriteVector2(Vector2 value)
    {
        Write(value.x);
        Write(value.y);
    }

    public virtual void WriteVector3(Vector3 value)
    {
        Write(value.x);
        Write(value.y);
        Write(value.z);
    }

    public virtual void WriteVector4(Vector4 value)
    {
        Write(value.x);
        Write(value.y);
        Write(value.z);
        Write(value.w);
    }

    public virtual void WriteColor32(Color32 value)
    {
        Write(value.r);
        Write(value.g);
        Write(value.b);
        Write(value.a);
    }

    /// <summary>Truncates the channels instead of rounding them, because client and server compare the result.</summary>
    public void WriteColor(Color value) =>
        WriteColor32(new Color32(ToByte(value.r), ToByte(value.g), ToByte(value.b), ToByte(value.a)));

    /// <summary>
    /// Overload resolution ends here for static types that fit no other overload. Nothing is
    /// written, and the error is logged only once per writer.
    /// </summary>
    public void Write(object? value)
    {
        if (isErrorShown)
            return;
        isErrorShown = true;
        EngineLog.Error("This method should not be called. Did you forget to run serialization generator?");
    }

    /// <summary>
    /// A channel of 0.5 gives 127.5 and is cut to 127. Values above 1 are capped at 255, since the
    /// cast alone wouldn't clamp them, and negative values and NaN fall through to 0.
    /// </summary>
    private static byte ToByte(float channel) => channel switch
    {
        > 1 => 255,
        > 0 => (byte)(channel * 255),
        _ => 0,
    };
}
