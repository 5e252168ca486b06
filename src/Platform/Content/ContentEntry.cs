using System.IO;
using System.Xml;
using System.Xml.Linq;

namespace Gloamcraft.Platform;

/// <summary>A file and what was made of it.</summary>
internal sealed class ContentEntry(ContentFile file)
{
    private object? value;
    private WeakReference<object>? faint;
    private XElement? root;
    private bool unreadable;

    public ContentFile File { get; } = file;

    /// <summary>The object is being built; its references may already point at it.</summary>
    public bool IsBuilding { get; set; }

    public bool IsXml => File.Extension is ".xml" or ".scene";

    public object? Value
    {
        get
        {
            if (value == null && faint != null && faint.TryGetTarget(out var still))
                value = still;
            return value is EngineObject { IsDestroyed: true } ? value = null : value;
        }
        set
        {
            this.value = value;
            faint = null;
        }
    }

    /// <summary>From now on the cache alone does not keep the object.</summary>
    public void LoosenHold()
    {
        if (value == null || IsBuilding)
            return;
        faint = new WeakReference<object>(value);
        value = null;
    }

    /// <summary>Holds again what is still there; false when it is gone.</summary>
    public bool RegainHold()
    {
        if (faint == null)
            return true;
        var there = Value != null;
        faint = null;
        return there;
    }

    /// <summary>The parsed file; null, and a fault, when it is no XML.</summary>
    public XElement? Root()
    {
        if (root != null || unreadable)
            return root;
        try
        {
            using var stream = new MemoryStream(File.ReadBytes());
            root = XDocument.Load(stream, LoadOptions.SetLineInfo).Root;
        }
        catch (XmlException error)
        {
            unreadable = true;
            ContentStore.Report(new ContentFault(File.DisplayName, error.LineNumber, error.Message));
        }
        return root;
    }

    /// <summary>The name of the outermost element. Remembered, or every load would parse the file again and keep it.</summary>
    public string? RootName => field ??= Root()?.Name.LocalName;

    public void ForgetText() => root = null;
}
