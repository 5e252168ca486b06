/*
 * Writes one JSON document to a TextWriter and rejects calls that would break its structure. Each
 * value passes through BeginValue, which checks its place and, at the root or in an array, writes
 * the separator before it. The state of the innermost open container is in scope, and the states
 * around it lie on the stack outer, whose count is therefore the nesting depth. In an object,
 * callers must alternate WritePropertyName with one value, and each start call needs its matching
 * end call.
 */
using System.Globalization;
using System.IO;

namespace Gloamcraft.Base;

/// <summary>
/// Writes JSON step by step. In the readable format, each name and element is on its own line, and the colons of an object are
/// aligned. Programs that read battle dumps depend on this format.
/// </summary>
public sealed class JsonTextWriter(TextWriter output)
{
    private const int IndentValue = 4;

    private struct Scope
    {
        public bool IsArray;
        public bool HasMembers;
        public bool NameWritten;
        /// <summary>
        /// The length of the longest name so far in this object, which sets the column of the next
        /// colon.
        /// </summary>
        public int LongestName;
    }

    private readonly Stack<Scope> outer = new();
    private readonly char[] number = new char[32];
    private Scope scope;
    private bool documentDone;

    public bool PrettyPrint { get; set; }

    public TextWriter TextWriter => output;

    public void WriteObjectStart() => Open('{', isArray: false);

    public void WriteArrayStart() => Open('[', isArray: true);

    public void WriteObjectEnd() => Close('}', isArray: false);

    public void WriteArrayEnd() => Close(']', isArray: true);

    public void WritePropertyName(string name)
    {
        // At the root, scope is a default value that looks like an object, so the depth has to be
        // checked as well.
        if (outer.Count == 0 || scope.IsArray || scope.NameWritten)
            throw new InvalidOperationException($"A JSON property name cannot stand here: {name}");
        NextLine(withComma: scope.HasMembers);
        WriteQuoted(name);
        if (PrettyPrint)
        {
            scope.LongestName = Math.Max(scope.LongestName, name.Length);
            // After "abc", the name "b" gets 1 + 3 - 1 = 3 spaces, so both colons share a column.
            // Lines already written stay as they are when a longer name follows.
            WriteSpaces(1 + scope.LongestName - name.Length);
            output.Write(": ");
        }
        else
        {
            output.Write(':');
        }
        scope.HasMembers = true;
        scope.NameWritten = true;
    }

    public void Write(bool value)
    {
        BeginValue();
        output.Write(value ? "true" : "false");
    }

    public void Write(long value)
    {
        BeginValue();
        value.TryFormat(number, out var length, default, CultureInfo.InvariantCulture);
        output.Write(number, 0, length);
    }

    public void Write(double value)
    {
        BeginValue();
        value.TryFormat(number, out var length, "G15", CultureInfo.InvariantCulture);
        output.Write(number, 0, length);
        // G15 turns 2.0 into "2", so ".0" is added to keep it a floating-point number for readers.
        // 1E+20 has an exponent and is left unchanged.
        if (number.AsSpan(0, length).IndexOfAny('.', 'E') < 0 && double.IsFinite(value))
            output.Write(".0");
    }

    public void Write(string? value)
    {
        BeginValue();
        if (value == null)
            output.Write("null");
        else
            WriteQuoted(value);
    }

    private void Open(char bracket, bool isArray)
    {
        // This must run before the push, because it updates the enclosing scope that Close
        // restores later.
        BeginValue();
        output.Write(bracket);
        outer.Push(scope);
        scope = new Scope { IsArray = isArray };
    }

    private void Close(char bracket, bool isArray)
    {
        if (outer.Count == 0 || scope.IsArray != isArray || scope.NameWritten)
            throw new InvalidOperationException($"A JSON '{bracket}' cannot stand here.");
        // Popping first puts the bracket at the indentation of the enclosing container.
        scope = outer.Pop();
        NextLine(withComma: false);
        output.Write(bracket);
    }

    private void BeginValue()
    {
        if (outer.Count == 0)
        {
            if (documentDone)
                throw new InvalidOperationException("A JSON document holds one value.");
            documentDone = true;
            NextLine(withComma: false);
        }
        else if (scope.IsArray)
        {
            NextLine(withComma: scope.HasMembers);
            scope.HasMembers = true;
        }
        else if (scope.NameWritten)
        {
            // The comma and the name are already written, so the value stays on their line, and a
            // new name is allowed again.
            scope.NameWritten = false;
        }
        else
        {
            throw new InvalidOperationException("A JSON value cannot stand where a property name is due.");
        }
    }

    private void NextLine(bool withComma)
    {
        if (withComma)
            output.Write(',');
        if (!PrettyPrint)
            return;
        output.Write('\n');
        WriteSpaces(outer.Count * IndentValue);
    }

    private void WriteSpaces(int count)
    {
        for (var i = 0; i < count; i++)
            output.Write(' ');
    }

    private void WriteQuoted(string text)
    {
        output.Write('"');
        JsonUtil.WriteEscaped(output, text);
        output.Write('"');
    }
}
