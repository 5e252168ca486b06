using System.Text;

namespace Gloamcraft.Generators;

/// <summary>Generated source text, indented by its braces.</summary>
internal sealed class CodeText
{
    private readonly StringBuilder text = new();
    private int depth;

    public CodeText Line(string line = "")
    {
        if (line.Length > 0)
            text.Append(' ', depth * 4).Append(line);
        text.Append('\n');
        return this;
    }

    public CodeText Open(string? head = null)
    {
        if (head != null)
            Line(head);
        Line("{");
        depth++;
        return this;
    }

    public CodeText Close(string tail = "")
    {
        depth--;
        return Line("}" + tail);
    }

    /// <summary>A line that belongs to the one above it, such as the body of an "if" without braces.</summary>
    public CodeText Under(string line) => Line("    " + line);

    public override string ToString() => text.ToString();
}
