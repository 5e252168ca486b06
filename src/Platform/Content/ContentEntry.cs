using System.IO;
using System.Xml;
using System.Xml.Linq;

namespace Gloamcraft.Platform;

/// <summary>A content file and the object that was created from it.</summary>
internal sealed class ContentEntry(ContentFile file)
{
    private object? value;
    private WeakReference<object>? weakValue;
    private XElement? root;
    private bool unreadable;

    public ContentFile File { get; } = file;

    /// <summary>True while the object is being created. Other objects may already refer to it.</summary>
    public bool IsBuilding { get; set; }

    public bool IsXml => File.Extension is ".xml" or ".scene";

    public object? Value
    {
        get
        {
            if (value == null && weakValue != null && weakValue.TryGetTarget(out var still))
                value = still;
            return value is EngineObject { IsDestroyed: true } ? value = null : value;
        }
        set
        {
            this.value = value;
            weakValue = null;
        }
    }

    /// <summary>Replaces the reference to the object by a weak one, so that it is released when nothing else uses it.</summary>
    public void MakeWeak()
    {
        if (value == null || IsBuilding)
            return;
        weakValue = new WeakReference<object>(value);
        value = null;
    }

    /// <summary>Restores the strong reference. Returns false when the object was released.</summary>
    public bool MakeStrong()
    {
        if (weakValue == null)
            return true;
        var there = Value != null;
        weakValue = null;
        return there;
    }

    /// <summary>Returns the parsed file. If it isn't valid XML, the error is reported and the result is null.</summary>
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

    /// <summary>
    /// The name of the root element. It is cached, because otherwise every load would parse the file again and keep it in memory.
    /// </summary>
    public string? RootName => field ??= Root()?.Name.LocalName;

    public void ForgetText() => root = null;
}
