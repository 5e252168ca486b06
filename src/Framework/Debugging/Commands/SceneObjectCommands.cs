using System.Text;

namespace Gloamcraft.Framework;

/// <summary>Describes objects for whoever debugs.</summary>
[Shell]
public static class SceneObjectCommands
{
    public static void DumpObject(object subject, StringBuilder text) => text.AppendLine(subject.ToString());
}
